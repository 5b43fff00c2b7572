using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Something small that comes and goes with a movement of its own.</summary>
public abstract class ADoShowHideTween : Component
{
    public abstract void Show();

    public abstract void Hide();
}
