namespace Keepshore.Engine.Cameras;

/// <summary>The moments of a camera flight, in their order.</summary>
internal enum CameraMoment { None, Arrived, Shown, Returned }
