namespace Quorel.Tests;

/// <summary>One game with a signed-in player for all tests of a class. None of them may rely on what the others leave alone.</summary>
public sealed class SharedGame : IDisposable
{
    public TestGame Game { get; } = TestGame.SignIn();
    public void Dispose() => Game.Dispose();
}
