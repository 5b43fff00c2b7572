using Keepshore.Engine.Input;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>A widget that gets the keyboard for itself while it is selected.</summary>
internal interface ITyped
{
    /// <summary>Called in each step; false once it is done with typing.</summary>
    bool Type(InputFrame frame);
}
