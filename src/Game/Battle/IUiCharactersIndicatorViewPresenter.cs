using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

/// <summary>The small signs over characters and things: health, damage, a full pile, repairs.</summary>
public interface IUiCharactersIndicatorViewPresenter
{
    /// <summary>Says over the hero that he can carry no more.</summary>
    void ShowMaxStackIndicator(ISceneItem target);

    void HideMaxStackIndicator();

    void ShowCollectRepairIndicators(bool isShown);

    void Hide();

    void Show();
}

/// <summary>A world without signs.</summary>
public sealed class NoCharactersIndicators : IUiCharactersIndicatorViewPresenter
{
    public void ShowMaxStackIndicator(ISceneItem target)
    {
    }

    public void HideMaxStackIndicator()
    {
    }

    public void ShowCollectRepairIndicators(bool isShown)
    {
    }

    public void Hide()
    {
    }

    public void Show()
    {
    }
}
