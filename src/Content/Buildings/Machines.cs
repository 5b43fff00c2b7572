using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Buildings;

/// <summary>What a production building has in addition to its pile: the zone where the hero brings or orders something, and a sign with the progress.</summary>
public static class Machines
{
    /// <summary>Height at which the sign floats, in metres.</summary>
    private const float SignLift = 2;

    private const float SignScale = .72f;

    /// <summary>Sizes on the sign, in units of its canvas.</summary>
    private const float PlateHeight = 130, ButtonSize = 150, IconSize = 92, InputSize = 60;

    /// <summary>Maximum number of inputs of a recipe.</summary>
    private const int MaxInputs = 2;

    /// <summary>
    /// Position of the pallet, relative to the zone: behind it, where the hero doesn't cover the goods, and so far from the building that he gets through
    /// between them.
    /// </summary>
    private static readonly Vector2 Behind = new(1.45f, Spots.Size / 2 + .6f);

    private static readonly Template<UiCurrencyView> Amount = new("Amount", static () =>
    {
        var (icon, amount, maximum) = (Icons.Of(null), Texts.Light(62), Texts.Light(Texts.Big));
        var line = new SceneObject("Amount", Rect.Sized(null, PlateHeight), new Row { Spacing = 6 });
        line.Add(new SceneObject("Icon", Rect.Sized(IconSize, IconSize), icon));
        line.Add(new SceneObject("Units", Rect.Sized(null, PlateHeight), amount));
        line.Add(new SceneObject("Maximum", Rect.Sized(null, PlateHeight), maximum));
        return line.Add(new UiCurrencyView { icon = icon, textAmount = amount, textMaximum = maximum });
    });

    /// <summary>Makes the roles of a building that turns one good into another.</summary>
    /// <param name="levels">For each level the duration of a run, in seconds, and the maximum stock of the input.</param>
    public static Component[] Converter(
        SceneObject building, BuildingLook look, (string Good, int Count) takes, (string Good, int Count) makes,
        params IReadOnlyList<(float Seconds, int Capacity)> levels)
    {
        var place = PlaceOf(look);
        var zone = Spots.AddTaking(building, "Intake", place, GroundMarks.Take(new ModelPicture(() => Pieces.Of(takes.Good)), Spots.Size), Spots.Size,
            Delays.Machine);
        zone.CanvasTriggerZone!.Enough = ZoneSigns.AddEnough(zone.Object);
        zone.Object.Add(new SceneObject("Pallet", new Model(Parts.Pallet) { CastsShadow = true }, Pile.MakeObstacle()).At(Behind.X, 0, Behind.Y));
        var goods = new Pile(takes.Good).Lay(zone.Object, Behind);
        zone.Object.Add(new StockIntake(goods.Stock, takes.Good));
        return
        [
            new OcProductionCurrency([.. levels.Select(level => new ProductionCurrencyLevelData(level.Seconds, makes.Good, makes.Count))])
            {
                SpawnPointProduct = Markets.AddPlace(building, look.Outlet),
            },
            new OcResourceConverter(goods.Stock,
                new ProductionCurrencyConvertData(takes.Good, takes.Count, [.. levels.Select(static level => level.Capacity)])) { DropTriggerZone = zone },
            new MachineView(MakeSign(building, place, null)),
        ];
    }

    /// <summary>Makes the roles of a building that makes a good by itself.</summary>
    /// <param name="seconds">Time for one piece, for each level of the building.</param>
    public static Component[] Source(SceneObject building, BuildingLook look, string good, params IReadOnlyList<float> seconds) =>
    [
        new OcProductionCurrency([.. seconds.Select(time => new ProductionCurrencyLevelData(time, good, 1))])
        {
            SpawnPointProduct = Markets.AddPlace(building, look.Outlet),
        },
        new MachineView(MakeCapacitySign(building)),
    ];

    /// <summary>Makes the roles of a building that makes what the player orders.</summary>
    public static Component[] Workshop(SceneObject building, BuildingLook look)
    {
        var place = new Vector2(0, -(look.Depth + Spots.Size) / 2 - .3f);
        var speedUp = Buttons.Round("SpeedUp", Rect.At(.5f, 1, ButtonSize, ButtonSize), Looks.Gold, SymbolBook.Clock);
        return
        [
            new OcProductionCurrency { SpawnPointProduct = Markets.AddPlace(building, look.Outlet) }, new OcResourceRecipes(),
            new MachineView(MakeSign(building, place, speedUp)),
            new RecipeDesk(Spots.Add(building, "Desk", place, SymbolBook.Hammer), speedUp),
        ];
    }

    /// <summary>Returns the place of the zone, on the side opposite the pile.</summary>
    private static Vector2 PlaceOf(BuildingLook look) => new(look.Width / 2 + Spots.Size / 2 + .3f, -look.Depth / 2 + .4f);

    private static UiCurrencyConverterView MakeSign(SceneObject building, Vector2 at, Button? speedUp)
    {
        var sign = building.Add(WorldSigns.AtBuilding("Work", 680, PlateHeight + (speedUp is null ? 0 : ButtonSize + 10), SignLift));
        sign.Transform.LocalPosition += new Vector3(at.X, 0, at.Y + Behind.Y);
        sign.Transform.LocalScale *= SignScale;
        var plate = sign.Add(new SceneObject("Plate", Rect.At(.5f, 0, null, PlateHeight), new Image(Looks.Tip),
            new Row { Padding = new Edges(18, 0), Spacing = 16 }));
        Image[] inputs = speedUp is null ? [] : [.. Enumerable.Range(0, MaxInputs).Select(_ => Icons.Of(null))];
        foreach (var input in inputs)
            plate.Add(new SceneObject("Input", Rect.Sized(InputSize, InputSize), input));
        var amounts = plate.Add(new SceneObject("Amounts", Rect.Sized(null, PlateHeight), new Row { Spacing = 12 }));
        var (product, icon, progress) = MakeProduct(Rect.Sized(PlateHeight - 14, PlateHeight - 14));
        plate.Add(product);
        var full = product.Add(Badges.WithText("!"));
        Label? made = null;
        if (speedUp is null)
            plate.Add(new SceneObject("Made", Rect.Sized(null, PlateHeight), made = Texts.Light(62)));
        else
            sign.Add(speedUp.Object);
        return sign.Add(new UiCurrencyConverterView
        {
            rootIsFull = full, collectionCurrencyView = amounts.Add(new UiCollection<UiCurrencyView>(amounts, Amount)), textCurrencyInCount = made,
            imageCurrencyOutIcon = icon, imageCurrencyOutProgress = progress, recipeInputs = inputs,
        });
    }

    private static UiBuildingCapacityView MakeCapacitySign(SceneObject building)
    {
        var sign = building.Add(WorldSigns.AtBuilding("Work", PlateHeight, PlateHeight, SignLift * 2));
        sign.Transform.LocalScale *= SignScale;
        var (product, icon, progress) = MakeProduct(Rect.Filling());
        sign.Add(product);
        return sign.Add(new UiBuildingCapacityView { iconCurrency = icon, imageProgress = progress });
    }

    /// <summary>Makes the icon of the product in a ring that shows the progress.</summary>
    private static (SceneObject Product, Image Icon, Image Progress) MakeProduct(Rect rect)
    {
        var (icon, progress) = (Icons.Of(null), new Image(Looks.GreenFill) { Fill = Fill.Ring, FillAmount = 0 });
        var product = new SceneObject("Product", rect, new Image(Looks.DarkTrack));
        product.Add(new SceneObject("Progress", Rect.Filling(5, 5, 5, 5), progress));
        product.Add(new SceneObject("Ground", Rect.Filling(15, 15, 15, 15), new Image(Looks.DarkTrack)));
        product.Add(new SceneObject("Icon", Rect.Filling(18, 18, 18, 18), icon));
        return (product, icon, progress);
    }
}
