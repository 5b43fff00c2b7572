namespace Keepshore.Game.Data.Save;

/// <summary>Converts saves from before a version of the program to the format of that version.</summary>
public interface IGameDataMigrator
{
    Version Version { get; }

    byte[] Migrate(byte[] data);
}

/// <summary>Converts the content of an older save, version by version.</summary>
public sealed class GameDataMigration(IReadOnlyList<IGameDataMigrator> migrators)
{
    private readonly IGameDataMigrator[] _inOrder = [.. migrators.OrderBy(migrator => migrator.Version)];

    /// <summary>Returns whether anything has changed.</summary>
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
