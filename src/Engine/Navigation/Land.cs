namespace Keepshore.Engine.Navigation;

/// <summary>A piece of ground and who may walk on it, one bit for each area. Lands that overlap by a metre or more are joined.</summary>
public sealed record Land(Outline Outline, uint Areas = Ground.AllAreas);
