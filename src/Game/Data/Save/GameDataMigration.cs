namespace Keepshore.Game.Data.Save;

/// <summary>Turns the content of saves written before its version into the form of that version.</summary>
public interface IGameDataMigrator
{
    Version Version { get; }

    byte[] Migrate(byte[] data);
}

/// <summary>Brings the content of an older save up to date, version by version.</summary>
public sealed class GameDataMigration(IReadOnlyList<IGameDataMigrator> migrators)
{
    private readonly IGameDataMigrator[] _inOrder = [.. migrators.OrderBy(migrator => migrator.Version)];

    /// <summary>True when something changed.</summary>
    public bool Migrate(Version version, ref byte[] data)
    {
        bool changed = false;
        foreach (var migrator in _inOrder)
        {
            if (migrator.Version <= version)
                continue;
            data = migrator.Migrate(data);
            changed = true;
        }
        return changed;
    }
}
