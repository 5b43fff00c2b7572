namespace Keepshore.Game.Shell.Utilities;

/// <summary>Which parts of a span are written: with days, and without.</summary>
public enum ETimeFormat { DHM_HMS = 0, DH_HM_MS = 1 }
