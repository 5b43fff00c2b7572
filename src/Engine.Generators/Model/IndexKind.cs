/*
 * Chooses which lookup by value is generated for a field: none, a set of entities, or a single
 * one.
 */
namespace Keepshore.Engine.Generators.Model;

internal enum IndexKind { None, Many, Primary }
