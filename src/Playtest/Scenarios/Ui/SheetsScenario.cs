/*
 * Builds temporary pages over the scene and photographs them one by one. Buildings and tools
 * become grids of model pictures, while people and the icon are set up on a PictureStage, whose
 * live picture is then laid on a page. Each page comes from MakePage and ends in Take, which
 * destroys it; a stage is cleared only after its page has been taken.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.People;
using Keepshore.Content.Models.Props;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Visuals;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Shows sheets for comparison: every building at its highest levels, all tools and swords, all people.</summary>
internal sealed class SheetsScenario : Scenario
{
    /// <summary>
    /// The numbers belong to the grid in ShowModels: the seventh column starts at 1460 and the
    /// fifth line at -858, so with cells of 256 by 206 a full sheet ends at 1716 across and 1064
    /// down.
    /// </summary>
    private const int Lines = 5, Columns = 7, PeopleOnSheet = 12;

    private static readonly RoundedBox Background = new() { Top = 0x9DD866, Bottom = 0x7DBD4F, Rounding = 0, Shine = 0 };

    protected override void Play()
    {
        var looks = HomeBuildings.All.Select(static plan => plan.Look).ToLookup(static look => look.Levels > 1);
        // Takes the last seven levels at most: a look with 10 levels gives 4 to 10, one with 3
        // gives 1 to 3. A look with a Portrait shows that instead of the level's model.
        var levels = looks[true].Select(static look => Enumerable.Range(Math.Max(1, look.Levels - Columns + 1), Math.Min(look.Levels, Columns))
            .Select(level => new ModelPicture(() => look.Portrait ?? look[level])));
        // Buildings with a single level share lines.
        var others = looks[false].Select(static look => new ModelPicture(() => look.Portrait ?? look[1])).Chunk(Columns);
        // Lines of both kinds are put together before they are cut into sheets, so 12 lines give
        // sheets of 5, 5 and 2, and one sheet may hold both kinds.
        foreach (var (sheet, lines) in levels.Concat(others).Chunk(Lines).Index())
            ShowModels($"buildings-{sheet + 1}", lines);
        ShowModels("tools", new[] { Tools.Axes, Tools.Pickaxes, Tools.FishingRods, Tools.Scissors,
            Tools.Swords }.Select(static tools => tools.Select(static tool => Tools.Portray(() => tool))));
        foreach (var (sheet, people) in PeopleLooks.All.Chunk(PeopleOnSheet).Index())
            ShowPeople($"people-{sheet + 1}", people);
        ShowIcon();
    }

    private void ShowModels(string name, IEnumerable<IEnumerable<ModelPicture>> lines)
    {
        var page = MakePage();
        foreach (var (y, line) in lines.Index())
        {
            foreach (var (x, picture) in line.Index())
                page.Add(new SceneObject("Model", Rect.At(0, 1, 256, 206, new(20 + x * 240, -10 - y * 212)), Icons.Of(picture)));
        }
        Take(page, name);
    }

    private void ShowPeople(string name, IReadOnlyList<PersonLook> looks)
    {
        var picture = new LivePicture(1920, 1080);
        var stage = new PictureStage(Player.Loop.Scene, picture);
        var ground = stage.Open();
        foreach (var (i, look) in looks.Index())
        {
            var person = look.Make();
            person.SetTreeLayer(Layers.Preview);
            ground.Add(person);
            // Stands six people in a row, centred on x 0 from -3.75 to 3.75. The division is one
            // of integers, so the person with index 7 gets column 1 of the second row, at x -2.25
            // and z -1.6.
            person.Transform.LocalPosition = new Vector3((i % 6 - 2.5f) * 1.5f, 0, i / 6 * -1.6f);
            person.Transform.Yaw = 180;
        }
        stage.PlaceCamera(5, 1.6f);
        var page = MakePage();
        page.Add(new SceneObject("People", Rect.Filling(), new Image(picture)));
        Take(page, name);
        stage.Clear();
    }

    /// <summary>Shows the program's icon in the middle of the picture, from which scripts/icon cuts it.</summary>
    private void ShowIcon()
    {
        var picture = new LivePicture(1080, 1080);
        var stage = new PictureStage(Player.Loop.Scene, picture);
        // Builds from the bottom up: sand, grass, and on them the castle at height 0, turned by
        // -28.
        var island = new SolidBuilder().At(0, -.9f, 0).Cone(8, 7.4f, .5f, 24, Palette.Sand).At(0, -.5f, 0).Cone(7, 6.7f, .5f, 24, Palette.Grass)
            .At(0, 0, 0, yaw: -28).Add(Castles.Castle[6]);
        var castle = new SceneObject("Castle", new Model(island.Build("Icon")));
        castle.SetTreeLayer(Layers.Preview);
        stage.Open().Add(castle);
        stage.PlaceCamera(6, 4, 6.6f);
        var page = MakePage();
        // Added before the picture of the castle, so that it lies behind it.
        page.Add(new SceneObject("Sky", Rect.At(.5f, .5f, 1080, 1080),
            new Image(new RoundedBox { Top = 0x4FB3EA, Bottom = 0xBFE8F8, Rounding = 0, Shine = 0 })));
        page.Add(new SceneObject("Icon", Rect.At(.5f, .5f, 1080, 1080), new Image(picture)));
        Take(page, "icon");
        stage.Clear();
    }

    private void Take(SceneObject page, string name)
    {
        Player.Wait(.3f);
        Shot(name);
        page.Destroy();
    }

    /// <summary>
    /// The page is added as lasting and with a high canvas order, so it has to be handed to Take;
    /// otherwise it would stay in the scene for later pictures.
    /// </summary>
    private SceneObject MakePage()
    {
        var page = new SceneObject("Sheet", new Rect(), new Canvas { Order = 500 });
        page.Add(new SceneObject("Ground", Rect.Filling(), new Image(Background)));
        Player.Loop.Scene.Add(page, lasting: true);
        return page;
    }
}
