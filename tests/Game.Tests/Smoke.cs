/*
 * Passes whenever the test project builds and its runner starts.
 */
using Xunit;
namespace Keepshore.Game.Tests;
public sealed class Smoke { [Fact] public void Runs() => Assert.True(true); }
