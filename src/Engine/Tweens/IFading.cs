namespace Keepshore.Engine.Tweens;

/// <summary>What can fade: 0 is unseen, 1 is whole.</summary>
public interface IFading
{
    float Alpha { get; set; }
}
