namespace Keepshore.Game.Data.Save;

/// <summary>Turns the content of saves written before its version into the form of that version.</summary>
public interface IGameDataMigrator
{
    Version Version { get; }

    byte[] Migrate(byte[] data);
}
