using Keepshore.Content.Definitions;
using Keepshore.Content.Graphs;
using Keepshore.Content.Models;
using Keepshore.Content.Models.People;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters;

namespace Keepshore.Content.People;

/// <summary>Templates of the hero's soldiers and the raiders of the islands. The ring at the feet shows the side.</summary>
public static class Fighters
{
    /// <summary>Time after which a soldier squeezes past the comrades in his way, in seconds. In a melee, most find a place at the enemy sooner.</summary>
    private const float SqueezeTimeout = 3;

    public static void AddTo(AssetStore assets)
    {
        foreach (var (id, _, _) in Characters.Soldiers)
            Add(id, CharactersHelper.LayerPlayer, Palette.Blue);
        foreach (var (id, _) in Characters.Raiders)
            Add(id, CharactersHelper.LayerEnemy, Palette.Red);

        void Add(string id, Layers side, Colour ring)
        {
            bool isStationary = id == Characters.TowerGuard;
            var kind = assets.Require<CharacterData>($"{CharacterData.Folder}/{id}");
            assets.Add($"{CharacterTemplates.Folder}/{id}", new Template<CharacterView>(id, () =>
            {
                var look = PeopleLooks.Of(id);
                var fighter = look.Make();
                fighter.Layer = side;
                fighter.Require<BlobShadow>().Ring = ring.WithAlpha(.6f);
                if (!isStationary)
                {
                    // Soldiers who are shut in by their comrades get out after a while.
                    float timeout = side == CharactersHelper.LayerPlayer ? SqueezeTimeout : float.PositiveInfinity;
                    fighter.Add(new Agent { Areas = GroundAreas.Walkable, Radius = PersonLook.BodyRadius * look.Size.Width, SqueezeTimeout = timeout });
                }
                fighter.Add(new GraphOwner(board => isStationary
                    ? FightGraphs.Guard(new CharacterBlackboard(board), look.Blow) : FightGraphs.Fighter(new CharacterBlackboard(board), look.Blow)));
                return fighter.Add(new CharacterView(kind)
                {
                    BulletSpawnRoot = fighter.FindNamed("LeftHand"), BuffRoot = fighter, IsStationary = isStationary,
                });
            }));
        }
    }
}
