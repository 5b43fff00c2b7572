/*
 * Puts the painted solids and the sea under one ground object, whose height comes from the
 * terrain's own formula and not from the triangles of the solids.
 */
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>Makes the ground and the sea of a level from its terrain.</summary>
public static class TerrainGround
{
    public static SceneObject Make(Terrain terrain, IEnumerable<Solid> solids, Territory walkable)
    {
        var ground = new SceneObject("Ground", new Ground(walkable) { Height = terrain.HeightAt });
        foreach (var solid in solids)
            ground.Add(new SceneObject(solid.Name, new Model(solid) { CastsShadow = true }));
        var water = new Sea(terrain.ToShore, terrain.Reach);
        // Without colours of its own, the terrain leaves those of Sea unchanged.
        if (terrain.Water is { } colours)
            (water.Shallow, water.Deep) = colours;
        ground.Add(new SceneObject("Sea", water).At(0, Terrain.WaterHeight, 0));
        return ground;
    }
}
