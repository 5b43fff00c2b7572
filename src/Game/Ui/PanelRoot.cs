using Keepshore.Engine.Display;

namespace Keepshore.Game.Ui;

/// <summary>The parent of the panels that stay small on a large screen. It covers the screen, behind all windows.</summary>
public sealed class PanelRoot(Screen screen) : Component
{
    private Vector2 _size;
    private float _scale;

    protected override void OnCreated() => Fit();

    protected override void OnUpdate() => Fit();

    private void Fit()
    {
        if (_size == screen.Size && _scale == screen.PanelScale)
            return;
        (_size, _scale) = (screen.Size, screen.PanelScale);
        float share = _scale / screen.Scale;
        // At a smaller scale it takes more units to cover the screen.
        Object.Require<Rect>().SizeDelta = screen.CanvasSize * (1 / share - 1);
        Transform.LocalScale = new Vector3(share);
    }
}
