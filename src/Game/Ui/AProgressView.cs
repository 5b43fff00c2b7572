namespace Keepshore.Game.Ui;

/// <summary>Shows the progress of something.</summary>
public abstract class AProgressView : Component
{
    /// <summary>Whether it shows what is left instead.</summary>
    public bool invert;

    public virtual void SetActive(bool isActive) => Object.IsActive = isActive;

    /// <param name="value">From 0 to 1.</param>
    public void SetProgress(float value) => OnProgress(invert ? 1 - value : value);

    protected abstract void OnProgress(float value);
}
