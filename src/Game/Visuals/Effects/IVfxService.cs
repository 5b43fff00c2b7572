using System.Diagnostics.CodeAnalysis;

namespace Keepshore.Game.Visuals.Effects;

/// <summary>Gives out effects by their names.</summary>
public interface IVfxService
{
    /// <returns>False when there is no effect of this name.</returns>
    bool CreateVfx(string name, [NotNullWhen(true)] out VfxView? instance);
}
