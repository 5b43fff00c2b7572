using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>A tab of the debug console, or a part of one. It contains the controls and handles them.</summary>
public abstract class UiDebugPanel : UiView
{
    protected void On(Button button, Action press) => button.Clicked.Subscribe(_ => press()).TiedTo(this);

    protected void On(Toggle toggle, Action<bool> changed) => toggle.Changed.Subscribe(changed).TiedTo(this);
}
