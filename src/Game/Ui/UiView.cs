using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui;

/// <summary>What is seen of a window, a panel or a bubble in the world.</summary>
public class UiView : Component
{
    public void Show(bool isShow) => Object.IsActive = isShow;

    public void Hide() => Show(false);
}
