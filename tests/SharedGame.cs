namespace Quorel.Tests;

/// <summary>
/// A game with a signed-in player, shared by all tests of a class. Others may have changed anything before, so each
/// test sets up what it needs.
/// </summary>
public sealed class SharedGame : IDisposable
{
    TestGame? m_game;

    /// <summary>
    /// The game. It starts when a test first reads it, as another process may run the tests of the class.
    /// </summary>
    public TestGame Game => m_game ??= TestGame.SignIn();

    /// <summary>Starts the game, for tests that read only the player's data.</summary>
    public void EnsureStarted() => _ = Game;
    public void Dispose() => m_game?.Dispose();
}
