/*
 * Describes which change of a component is notified, to whom, and its rank among the
 * notifications.
 */
namespace Keepshore.Engine.Generators.Model;

internal sealed record EventModel(bool IsAny, bool IsRemoved, int Order);
