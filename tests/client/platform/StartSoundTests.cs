using Quorel.Engine.Scenes;
using Quorel.Engine.Sound;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class StartSoundTests
{
    /// <summary>
    /// The harbour fills the time until the first music, while two pictures are shown and the first files load.
    /// </summary>
    [Fact]
    public void The_harbour_is_heard_from_the_first_picture()
    {
        const float quiet = 0.02f;
        using var game = TestGame.StartOn(static _ => { });
        game.Until(static () => Scene.Current.Speaker.Mixer != null);
        float[] second = new float[Mixer.Rate * 2];
        for (int i = 1; i <= 7; i++)
        {
            Scene.Current.Speaker.Mixer!.Fill(second);
            Assert.True(second.Max(MathF.Abs) > quiet, $"Second {i} is silent");
        }
    }
}
