namespace Keepshore.Engine.Animation;

/// <summary>What a clip tells at one of its seconds: a blow lands, a sound starts, an effect appears.</summary>
/// <param name="Asset">The path of the sound or the effect.</param>
public sealed record ClipEvent(float Time, string Name, string Text = "", string Asset = "");
