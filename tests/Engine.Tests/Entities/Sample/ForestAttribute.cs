/*
 * Ties a component to its context by its own index and those of its listeners.
 */
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Engine.Tests.Entities.Sample;

internal sealed class ForestAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
