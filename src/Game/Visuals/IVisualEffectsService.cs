namespace Keepshore.Game.Visuals;

/// <summary>What a slow computer can do without, on as the settings say until somebody switches it.</summary>
public interface IVisualEffectsService
{
    /// <summary>Edges round what is marked.</summary>
    bool OutlineEnabled { get; set; }

    /// <summary>Soft shadows below all that moves. What stands still has real ones.</summary>
    bool ShadowEnabled { get; set; }
}
