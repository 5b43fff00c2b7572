/*
 * Lists the platforms the game distinguishes; Desktop, being first, is the default value.
 */
namespace Keepshore.Game.Shell;

public enum EPlatform { Desktop, Android, Ios }
