/*
 * Checks that the colour white turns into a non-empty text.
 */
namespace Quorel.Tests;
public class SmokeTests { [Fact] public void Runs() => Assert.NotEmpty(Quorel.Engine.Colour.White.ToString()); }
