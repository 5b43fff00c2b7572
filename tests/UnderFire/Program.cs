using Keepshore.Engine.Storage;
using Keepshore.UnderFire;

// Plays or buys in the given folder until the process is killed.
if (args[1] == CutPurchase.Name)
    CutPurchase.Buy(args[0]);
else
    new Play(new DiskFileStore(args[0]), int.Parse(args[1])).Run();
