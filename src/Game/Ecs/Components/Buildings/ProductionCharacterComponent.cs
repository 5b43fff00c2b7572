/*
 * Closes the shared CharacterProductionComponent over OcProductionCharacter, apart from the
 * advanced kind.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(23)]
public sealed class ProductionCharacterComponent : CharacterProductionComponent<OcProductionCharacter>;
