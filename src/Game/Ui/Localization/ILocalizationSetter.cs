namespace Keepshore.Game.Ui.Localization;

/// <summary>Keeps the words of all views in the player's language.</summary>
public interface ILocalizationSetter
{
    /// <summary>For views that outlive a level.</summary>
    void InitLocalizableProject(UiView view);

    void InitLocalizable(UiView view);

    void Remove(UiView view);

    /// <summary>Forgets the views of the level.</summary>
    void Clear();
}
