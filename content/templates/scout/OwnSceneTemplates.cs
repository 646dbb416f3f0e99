using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Features.Scout.Staging;
using static Quorel.Content.Templates.Scout.ArrivalMoves;
using static Quorel.Content.Templates.Scout.ArrivalTemplates;
using Who = Quorel.Core.Sys.CharaID;

namespace Quorel.Content.Templates.Scout;

/// <summary>
/// The scenes around the rarest cards once the door is open, one for each actor. What is left at the end stays until
/// the actor goes. Places count from the middle of the door: the actor stands to the left of it, the name to the right.
/// </summary>
public sealed class OwnSceneTemplates : ITemplates
{
    /// <summary>The depths behind the actor, between the actor and the name, and before everything.</summary>
    const float Behind = .74f, Between = .62f, Before = .36f;

    /// <summary>Where the windows of Sefa's house are, from the cellar to the attic.</summary>
    static readonly (float X, float Y)[] s_windows =
        [(-263, -296), (-50, -294), (-173, -191), (-286, -191), (-63, -191), (-211, 216)];

    /// <summary>The smoke of Sefa's house, which the wind takes along below the valance.</summary>
    static readonly StateSet s_smoke = new("Smoke", "Blows",
        [Loop("Blows", 2.4f, [.. Enumerable.Range(0, 4).SelectMany(static puff =>
        {
            ClipKey[] Keys(Func<float, ClipValue> at)
            {
                float now = puff / 4f, left = 2.4f * (1 - now);
                return [new(0, at(now)), new(left, at(1)), new(left + 0.001f, at(0)), new(2.4f, at(now))];
            }
            return new[]
            {
                By($"Puff{puff + 1}", "Place", Keys(static way => new Vector3(way * 330, way * -26, 0))),
                By($"Puff{puff + 1}", "Scale", Keys(static way => new Vector3(way - 0.5f, way - 0.5f, 0))),
                By($"Puff{puff + 1}", "Value", Keys(static way => -way)),
            };
        })])]);

    static readonly StateSet s_rain = new("Rain", "Falls",
        [Loop("Falls", 0.6f, [.. Enumerable.Range(0, 9).Select(static drop =>
        {
            float left = 0.6f * (1 - drop * 0.37f % 1), y = -110 * (1 - left / 0.6f);
            return By($"Drop{drop + 1}", "Place", new(0, new Vector3(0, y, 0)),
                new(left, new Vector3(0, -110, 0), Ease.Hold), new(left + 0.001f, default),
                new(0.6f, new Vector3(0, y, 0)));
        })])]);

    public void Write(TemplateBook book)
    {
        // The door behind the name opens by itself.
        Scene(book, Who.Nell, 1.6f, static t =>
        {
            var door = At(t.Group("Door", 290, 70), Behind);
            door.Object.Scale = new(1.3f, 1.3f, 1);
            door.Sprite("Light", "Glow", 0, -10, 520, 520, Paint.Lamp);
            door.Sprite("Frame", "Own_Door").Front();
            door.Group("Hinge", -61, -9).Sprite("Leaf", "Own_Leaf", 61).Front(2);
        }, Grows("Door", 0, 1.3f),
            By("Door/Hinge", "Scale", new(0, default), new(0.6f, default),
                new(1.3f, new Vector3(-0.84f, 0, 0), Ease.InOut), new(1.6f, new Vector3(-0.78f, 0, 0), Ease.InOut)),
            Fades("Door/Light", 0.6f, 1.3f));

        // The house that Sefa wears lights up window by window, and the chimney smokes.
        Scene(book, Who.Sefa, 2, static t =>
        {
            for (int i = 0; i < s_windows.Length; i++)
            {
                var window = At(t.Group($"Window{i + 1}", s_windows[i].X, s_windows[i].Y), Between);
                window.Sprite("Light", "Glow", 0, 0, 170, 170, Paint.Lamp);
                window.Sprite("Panes", "Own_Window").Front();
            }
            var smoke = At(t.Group("Smoke", -96, 214), Between).Moves(s_smoke);
            for (int i = 1; i <= 4; i++) smoke.Sprite($"Puff{i}", "Own_Puff");
        },
            [Fades("Smoke", 1.6f, 2),
                .. Enumerable.Range(1, s_windows.Length)
                    .Select(static i => Fades($"Window{i}", i * 0.24f, i * 0.24f + 0.06f))]);

        // A cloud rains on the name, and only there.
        Scene(book, Who.Otis, 1.4f, static t =>
        {
            var cloud = At(t.Group("Cloud", 210, 180), Before);
            var rain = cloud.Group("Rain", 0, -56).Moves(s_rain);
            for (int i = 0; i < 9; i++) rain.Sprite($"Drop{i + 1}", "Own_Drop", (i - 4) * 30);
            cloud.Sprite("Cloud", "Own_Cloud").Front();
        },
            By("Cloud", "Place", new(0, new Vector3(640, 60, 0)), new(0.8f, new Vector3(-12, 0, 0), Ease.Out),
                new(1.4f, default, Ease.InOut)), Fades("Cloud/Rain", 0.7f, 0.8f));

        // The sheet that plays the sea runs through the picture, with the seal on it.
        Scene(book, Who.Thandi, 2.6f, static t =>
        {
            var sheet = At(t.Group("Sheet", 0, -210), Before);
            sheet.Sprite("Seal", "Seal_1", 120, 168, 150, 94);
            sheet.Sprite("Wave", "Own_Sheet", 0, 0, 1060, 324).Front();
        },
            By("Sheet", "Place",
                [.. Enumerable.Range(0, 14)
                    .Select(static i => new ClipKey(i * 0.2f, new Vector3(1240 - i * 192, i % 4 < 2 ? -26 : 14, 0)))]),
            By("Sheet", "Turn",
                [.. Enumerable.Range(0, 14)
                    .Select(static i => new ClipKey(i * 0.2f, new Vector3(0, 0, (i + 1) % 4 < 2 ? 3 : -3)))]));

        // Kevin, a donkey, walks by behind Milo, looks at the player, and walks on.
        Scene(book, Who.Milo, 3,
            static t => At(t.Group("Kevin", 250, -128), Behind).Sprite("Head", "Own_Kevin", 0, 0, 192, 413),
            By("Kevin", "Place",
                [.. Enumerable.Range(0, 7).Select(static i => Step(i * 0.15f, 460 - i * 76.7f, i)),
                    .. Enumerable.Range(0, 9).Select(static i => Step(1.8f + i * 0.15f, i * -110, i))]),
            By("Kevin", "Scale", new(0, default), new(0.95f, default),
                new(1.15f, new Vector3(0.14f, 0.14f, 0), Ease.Swing), new(1.7f, new Vector3(0.14f, 0.14f, 0)),
                new(1.85f, default, Ease.InOut)),
            By("Kevin", "Turn", new(0, default), new(1.15f, default), new(1.35f, new Vector3(0, 0, -9), Ease.InOut),
                new(1.7f, new Vector3(0, 0, -9)), new(1.85f, default, Ease.InOut)));

        // The kite flies away with the whole string.
        Scene(book, Who.Farah, 2.4f, static t =>
        {
            var kite = At(t.Group("Kite", 350, 190), Behind);
            kite.Sprite("String", "Own_String", -470, -270, 1140, 60).Turned(30);
            kite.Sprite("Sail", "Own_Kite", 0, 0, 132, 185).Turned(-24).Front();
        },
            By("Kite", "Place", new(0, new Vector3(-400, -230, 0)), new(0.5f, default, Ease.Out),
                new(0.8f, new Vector3(-26, 10, 0), Ease.InOut), new(1.1f, new Vector3(8, -16, 0), Ease.InOut),
                new(2.4f, new Vector3(1560, 900, 0), Ease.In)));

        // Pages fall, and lie in order.
        int[] turns = [2, 4, 0, 3, 1];
        Scene(book, Who.Wanda, 2, static t =>
        {
            for (int i = 0; i < 5; i++)
            {
                var page = At(t.Group($"Page{i + 1}", 10 + i * 82, -232), Before + i * -.002f);
                page.Sprite("Paper", "Own_Page");
                page.Label("Number", $"{i + 1}", Letters.Name, 0, 20).Front();
            }
        }, [.. turns.SelectMany(static (turn, i) => new[]
        {
            By($"Page{i + 1}", "Place",
                [.. Enumerable.Range(0, 6)
                    .Select(step => new ClipKey(turn * 0.18f + step * 0.24f,
                        new Vector3(step == 5 ? 0 : step % 2 == 0 ? -70 : 70, 590 - step * 118, 0), Ease.InOut))]),
            By($"Page{i + 1}", "Turn",
                [.. Enumerable.Range(0, 6)
                    .Select(step => new ClipKey(turn * 0.18f + step * 0.24f,
                        new Vector3(0, 0, step == 5 ? turn * 2 - 4 : step % 2 == 0 ? 34 : -34), Ease.InOut))]),
        })]);

        // A fish jumps three times, and lands in a crate.
        Scene(book, Who.Kofi, 2, static t =>
        {
            At(t.Group("Fish", 130, -216), Between).Sprite("Scales", "Own_Fish");
            At(t.Group("Crate", 120, -272), Between - .01f).Sprite("Wood", "Own_Crate");
        }, By("Fish", "Place", [.. Jumps(static (x, y, _) => new Vector3(x, y, 0))]),
            By("Fish", "Turn", [.. Jumps(static (_, _, tilt) => new Vector3(0, 0, tilt))]),
            By("Crate", "Place", new(0, new Vector3(0, -140, 0)), new(1, new Vector3(0, -140, 0)),
                new(1.2f, default, Ease.Swing), new(1.6f, default), new(1.66f, new Vector3(0, -14, 0), Ease.Out),
                new(1.8f, default, Ease.Swing)));

        // Coins fall out of the moon.
        Scene(book, Who.Callum, 2.2f, static t =>
        {
            At(t.Group("Moon", 350, 176), Between).Sprite("Face", "Own_Moon");
            for (int i = 1; i <= 6; i++) At(t.Group($"Coin{i}", 350, 142), Between - .01f).Sprite("Brass", "Own_Coin");
        }, [Grows("Moon", 0, 1), .. Enumerable.Range(1, 6).SelectMany(static coin =>
        {
            float start = 0.4f + coin * 0.16f, way = coin * 67 % 5 * 70 - 190;
            return new[]
            {
                By($"Coin{coin}", "Scale",
                    [new(0, -Vector3.One), new(start, -Vector3.One), new(start + 0.06f, default),
                        .. Enumerable.Range(1, 8)
                            .Select(i => new ClipKey(start + 0.06f + i * 0.1f,
                                new Vector3(i % 2 == 0 ? 0 : -0.9f, 0, 0), Ease.InOut))]),
                By($"Coin{coin}", "Place.X", new(0, 0), new(start, 0), new(start + 0.9f, way)),
                By($"Coin{coin}", "Place.Y", new(0, 0), new(start, 0), new(start + 0.2f, 34, Ease.Out),
                    new(start + 0.9f, -560, Ease.In)),
            };
        })]);

        // The ice below cracks, and there are flowers.
        Scene(book, Who.Liv, 1.7f, static t =>
        {
            for (int i = 0; i < 4; i++)
                At(t.Group($"Floe{i + 1}", i * 290 - 440, -284), Between - .01f).Sprite("Ice", "Own_Ice");
            for (int i = 0; i < 11; i++)
            {
                var flower = At(t.Group($"Flower{i + 1}", i * 92 - 470, -214 - i * 37 % 4 * 14), Between);
                flower.Sprite("Bloom", "Own_Flower", tint: i % 3 == 1 ? Paint.LampPale : null);
            }
        }, [.. Enumerable.Range(1, 4).SelectMany(static floe => new[]
        {
            By($"Floe{floe}", "Place", new(0, new Vector3(0, -110, 0)), new(0.25f, default, Ease.Out),
                new(0.6f, default), new(0.72f, new Vector3(floe * 6 - 15, -12, 0), Ease.Out)),
            By($"Floe{floe}", "Turn", new(0, default), new(0.6f, default),
                new(0.72f, new Vector3(0, 0, floe % 2 == 0 ? 5 : -5), Ease.Out)),
        }),
            .. Enumerable.Range(1, 11)
                .Select(static flower => By($"Flower{flower}", "Place", new(0, new Vector3(0, -190, 0)),
                    new(0.6f + flower * 5 % 11 * 0.06f, new Vector3(0, -190, 0)),
                    new(0.95f + flower * 5 % 11 * 0.06f, default, Ease.Swing)))]);
    }

    /// <summary>Adds an actor's own scene, which stays as it ends, and fades when the actor goes.</summary>
    static void Scene(TemplateBook book, Who who, float length, Action<TemplateMaker> things,
        params ClipTrack[] tracks) => book.Add(ScoutCutIn.OwnOf(who), t =>
        {
            things(t);
            t.Moves(new("Own" + who, "Off",
            [
                Clip("Off", 0, Moves.Hidden()),
                Clip("Out", length, tracks),
                Clip("Gone", 0.2f,
                    [By("", "Value", new(0, default), new(0.2f, -1)),
                        .. tracks.Select(static track => track with { Keys = [track.Keys[^1] with { Time = 0 }] })]),
            ]));
        });

    static ClipTrack Grows(string part, float from, float size) =>
        By(part, "Scale", new(0, new Vector3(-size, -size, 0)), new(from, new Vector3(-size, -size, 0)),
            new(from + 0.3f, default, Ease.Swing));

    static ClipTrack Fades(string part, float from, float to) =>
        By(part, "Value", new(0, -1), new(from, -1), new(to, default));

    static ClipKey Step(float time, float x, int number) =>
        new(time, new Vector3(x, number % 2 == 0 ? 0 : 16, 0), Ease.InOut);

    /// <summary>Makes the keys of three jumps out of the water; the last one ends at the fish's own place.</summary>
    static IEnumerable<ClipKey> Jumps(Func<float, float, float, ClipValue> value) =>
        from jump in Enumerable.Range(0, 3)
        from step in Enumerable.Range(0, 9)
        let way = step / 8f
        let height = jump == 2 ? 0 : -120
        select new ClipKey(jump * 0.55f + way * 0.5f, value(330 - (jump + way) * 110,
            (1 - way) * -120 + way * height + 4 * 330 * way * (1 - way), (way - 0.5f) * 120));
}
