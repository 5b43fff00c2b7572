/*
 * Closes the shared CharacterProductionComponent over OcProductionAdvancedCharacter, giving it a
 * separate component index.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(22)]
public sealed class ProductionAdvancedCharacterComponent : CharacterProductionComponent<OcProductionAdvancedCharacter>;
