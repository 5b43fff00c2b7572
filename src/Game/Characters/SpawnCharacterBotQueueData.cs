using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters;

/// <summary>A bot that is wanted.</summary>
internal sealed record SpawnCharacterBotQueueData(SceneObject SpawnPoint, Template<CharacterView> Template, Action<CharacterView?>? CompleteSpawnAction);
