namespace Keepshore.Content.Models.Goods;

/// <summary>Heaps of coins, gems and tickets, for pictures of larger amounts.</summary>
public static class Heaps
{
    public static readonly Solid Coins = Make("Coins", Pieces.Coin, 2), ManyCoins = Make("ManyCoins", Pieces.Coin, 3), Gems = Make("Gems", Pieces.Gem, 2),
        Tickets = Make("Tickets", Pieces.Ticket, 2);

    /// <param name="rows">Number of rows, which is also the number of pieces in the lowest one.</param>
    private static Solid Make(string name, Solid piece, int rows)
    {
        var size = piece.Bounds.Size;
        var builder = new SolidBuilder();
        for (int row = 0; row < rows; row++)
        {
            for (int i = row; i < rows; i++)
                builder.At((i - (rows - 1 + row) / 2f) * size.X * .85f, row * size.Y * .6f, row * .1f).Add(piece);
        }
        return builder.Build(name);
    }
}
