namespace Keepshore.Engine.Tweens;

/// <summary>Turns the share of time that has passed into the share of the way that is done.</summary>
public delegate float Ease(float share);
