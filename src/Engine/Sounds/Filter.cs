namespace Keepshore.Engine.Sounds;

/// <summary>What a voice lets through.</summary>
public enum Filter
{
    None,
    Low,
    Band,
    High,
}
