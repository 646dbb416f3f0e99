namespace Quorel.Tests;

/// <summary>
/// One game with a signed-in player for all tests of a class. None of them may rely on what the others leave alone.
/// </summary>
public sealed class SharedGame : IDisposable
{
    TestGame? m_game;

    /// <summary>It begins when it is first asked for: the class may fall to another process.</summary>
    public TestGame Game => m_game ??= TestGame.SignIn();

    /// <summary>For tests that look only at the player's data.</summary>
    public void Begin() => _ = Game;
    public void Dispose() => m_game?.Dispose();
}
