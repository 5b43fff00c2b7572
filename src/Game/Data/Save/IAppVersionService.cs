namespace Keepshore.Game.Data.Save;

/// <summary>Tells which version of the program runs.</summary>
public interface IAppVersionService
{
    Version Version { get; }
}
