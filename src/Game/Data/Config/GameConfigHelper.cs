namespace Keepshore.Game.Data.Config;

/// <summary>The settings for those who are made without services. The composition sets them, and they go with it.</summary>
public static class GameConfigHelper
{
    private static GameConfig? _gameConfig;

    public static GameConfig GameConfig => _gameConfig ?? throw new InvalidOperationException("No game is composed");

    public static void Set(GameConfig? gameConfig) => _gameConfig = gameConfig;
}
