using Quorel.Engine.Scenes;
using Quorel.Engine.Sound;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class HarbourSoundTests
{
    /// <summary>
    /// The sound of a harbour is heard until the first music, while two pictures are shown and the first files load.
    /// </summary>
    [Fact]
    public void The_harbour_is_heard_from_the_first_picture()
    {
        const float MinLoudness = 0.02f;
        using var game = TestGame.StartOnDevice(static _ => { });
        game.Until(static () => Scene.Current.Speaker.Mixer != null);
        float[] samples = new float[Mixer.SampleRate * 2];
        for (int i = 1; i <= 7; i++)
        {
            Scene.Current.Speaker.Mixer!.Fill(samples);
            Assert.True(samples.Max(MathF.Abs) > MinLoudness, $"Second {i} is silent");
        }
    }
}
