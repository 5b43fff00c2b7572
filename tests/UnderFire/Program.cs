using Keepshore.Engine.Storage;
using Keepshore.UnderFire;

// Plays in the given folder until it is killed.
new Play(new DiskFileStore(args[0]), int.Parse(args[1])).Run();
