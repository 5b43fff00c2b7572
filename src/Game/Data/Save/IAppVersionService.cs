namespace Keepshore.Game.Data.Save;

public interface IAppVersionService
{
    Version Version { get; }
}
