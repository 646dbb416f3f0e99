using Quorel.Engine.Motion;
using Quorel.Features.Tutorial;
using static Quorel.Content.Templates.ClipMaker;
using Cursor = Quorel.Features.Tutorial.TutorialMainDef.CursorType;

namespace Quorel.Content.Templates.Title;

/// <summary>What the guide's light falls on, and what the hand does there before it dips and waits.</summary>
/// <param name="LitObjectName">The name of the object on which the light falls, with that of an object above it:
/// "Member/BtnStart" is a BtnStart that lies in a Member.</param>
/// <param name="Gesture">Seconds, place and turn of each step of the hand; null when only the light comes.</param>
public sealed record LightAndHand(Cursor Step, string LitObjectName,
    params (float Time, float X, float Y, float Turn)[]? Gesture)
{
    /// <summary>Seconds of the hand's whole round.</summary>
    const float RoundDuration = 24;

    /// <summary>When in its round the hand drums, falls asleep and wakes up.</summary>
    const float HandDrumsTime = 8, HandFallsAsleepTime = 16, HandWakesUpTime = 23;

    const float PressDuration = 1.2f;

    public static readonly IReadOnlyList<LightAndHand> All =
    [
        new(Cursor.StoryList, "storyCtrlMain02/Guide", HandAt(0.3f), HandAt(0.6f, x: -40), HandAt(0.9f)),
        new(Cursor.Scout, "Board/Draw1",
            [.. PushWithHand(startTime: 0.3f, duration: 0.16f, depth: 10),
                .. PushWithHand(startTime: 0.5f, duration: 0.16f, depth: 10),
                .. PushWithHand(startTime: 0.8f, duration: 0.4f, depth: 10)])
            { HandComesFromBelow = true },
        new(Cursor.ScoutResult, "linkButton/Center", HandAt(0.3f), HandAt(0.45f, turn: 14), HandAt(0.7f, turn: -14),
            HandAt(0.95f, turn: 14), HandAt(1.2f, turn: -14), HandAt(1.35f)) { HandComesFromBelow = true },
        new(Cursor.ActingActList, "ActSelect/Large/self", HandAt(0, x: -270), HandAt(0.3f, x: -270),
            HandAt(0.42f, x: -225, y: 30), HandAt(0.54f, x: -180), HandAt(0.66f, x: -135, y: 30),
            HandAt(0.78f, x: -90), HandAt(0.9f, x: -45, y: 30), HandAt(1.02f)) { Ribbon = "isNew" },
        new(Cursor.ActingLessonList, "Lessons/Kind", Gesture: []),
        new(Cursor.LessonStart, "BtnStart",
            [.. PushWithHand(startTime: 0.3f, duration: 0.6f, depth: 10),
                .. PushWithHand(startTime: 0.9f, duration: 0.6f, depth: 10),
                .. PushWithHand(startTime: 1.5f, duration: 0.6f, depth: 10),
                .. PushWithHand(startTime: 2.1f, duration: 0.6f, depth: 10)]),
        new(Cursor.FooterArbeit, "CommonFooter/Button5",
            // The hand trembles.
            [HandAt(0.3f),
                .. Enumerable.Range(1, 11).Select(static i => HandAt(0.3f + i * 0.08f, x: i % 2 == 0 ? -4 : 4)),
                HandAt(0.3f + 12 * 0.08f)]),
        new(Cursor.ArbeitStart,
            "Member/BtnStart", PushWithHand(startTime: 0.3f, duration: 0.5f, depth: 18)) { HandComesFromBelow = true },
        new(Cursor.Arbeit, "SpotInfo/BtnStart",
            HandAt(0.3f), HandAt(0.45f, x: 30, y: -8), HandAt(0.9f, x: 30, y: -8), HandAt(1.1f))
            { HandComesFromBelow = true },
        new(Cursor.FooterActing, "CommonFooter/Button4", HandAt(0, turn: 180), HandAt(0.7f, turn: 180), HandAt(1)),
        new(Cursor.ActingLessonPrep, "Lessons/Kind", Gesture: null),
        new(Cursor.ActingShowPrep, "Under/BtnShow", Gesture: null),
        new(Cursor.ActingDigestPrep, "Under/BtnDigest", Gesture: null) { Ribbon = "Ribbon" },
        new(Cursor.ArbeitMember, "Member/Pair", HandAt(0, x: -131), HandAt(0.9f, x: -131), HandAt(1.3f, x: 131),
            HandAt(2.2f, x: 131), HandAt(2.5f)),
        new(Cursor.OutingLesson, "BtnLesson",
            HandAt(0.3f), HandAt(0.6f, x: 20, y: 10, turn: -90), HandAt(1.6f, x: 20, y: 10, turn: -90), HandAt(1.9f)),
        new(Cursor.FirstShow, "Under/BtnDigest",
            [.. PushWithHand(startTime: 0.3f, duration: 0.3f, depth: 12),
                .. PushWithHand(startTime: 0.7f, duration: 0.3f, depth: 12)])
            { Ribbon = "Ribbon" },
        new(Cursor.FirstGuest, "Items/0",
            PushWithHand(startTime: 0.3f, duration: 0.5f, depth: 18)) { HandComesFromBelow = true },
        new(Cursor.FirstStart,
            "CtrlBtnSet/BtnStart", PushWithHand(startTime: 0.3f, duration: 0.5f, depth: 18))
            { HandComesFromBelow = true },
    ];

    /// <summary>Returns a step of the hand: its place around the lit object, and its turn in degrees.</summary>
    static (float Time, float X, float Y, float Turn) HandAt(float time, float x = 0, float y = 0, float turn = 0) =>
        (time, x, y, turn);

    /// <summary>Whether the hand comes from below, because the player shall read something that stands above.</summary>
    public bool HandComesFromBelow { get; init; }

    /// <summary>
    /// The name of a ribbon that sticks out of the lit object, or "". The light also falls on the ribbon, and the hand
    /// doesn't cover it.
    /// </summary>
    public string Ribbon { get; init; } = "";

    string StateName => Step.ToString();

    public TutorialMainInfoAsset.CursorData Data =>
        new((int)Anchor, StateName, Gesture == null ? "" : StateName, LitObjectName, Ribbon);

    TutorialMainManager.AnchorType Anchor
    {
        get
        {
            if (LitObjectName.StartsWith("CommonFooter")) return TutorialMainManager.AnchorType.B;
            return HandComesFromBelow
                ? TutorialMainManager.AnchorType.T // the lit object is at the upper edge
                : TutorialMainManager.AnchorType.C;
        }
    }

    /// <summary>
    /// A state of the light for each step of the tutorial. The states move nothing, because the light takes its place
    /// and size from the object that it falls on.
    /// </summary>
    public static StateSet Lights { get; } =
        new("Lights", All[0].StateName, [.. All.Select(static light => Clip(light.StateName, duration: 0))]);

    public static StateSet Hands { get; } = new("Hands", All[0].StateName,
        [.. All.Select(static light => light.CreateHandClip())]);

    MotionClip CreateHandClip()
    {
        const string hand = "Base/Anime/Edge/Hand";
        ClipKey[] turnKeys = Gesture is { Length: > 0 }
            ? [.. Gesture.Select(static step => At(step.Time, new(0, 0, step.Turn), Ease.InOut))]
            : [At(0, new(0, 0, 0), Ease.InOut)];
        return Loop(StateName, RoundDuration,
            ChangeBy(hand, "Position", [.. CreateHandPositionKeys()]),
            ChangeBy(hand, "Rotation", turnKeys));
    }

    IEnumerable<ClipKey> CreateHandPositionKeys()
    {
        float keyTime = 0.3f;
        foreach (var (stepTime, x, y, _) in Gesture ?? [])
        {
            yield return At(stepTime, new(x, y), Ease.InOut);
            keyTime = stepTime;
        }
        for (; keyTime + PressDuration <= HandDrumsTime; keyTime += PressDuration)
            foreach (var key in CreatePressKeys(keyTime, PressDuration, depth: 10)) yield return key;
        const float tapDuration = 0.125f;
        for (keyTime = HandDrumsTime; keyTime < HandFallsAsleepTime - 1; keyTime += 2.5f)
            for (int finger = 0; finger < 4; finger++)
                foreach (var key in CreatePressKeys(keyTime + finger * tapDuration, tapDuration, depth: 6))
                    yield return key;
        yield return At(HandFallsAsleepTime, 0);
        yield return At(HandWakesUpTime, new(0, -30), Ease.InOut);
        yield return At(HandWakesUpTime + 0.15f, new(0, 40), Ease.Out);
        yield return At(RoundDuration, 0, Ease.In);

        static IEnumerable<ClipKey> CreatePressKeys(float startTime, float duration, float depth) =>
            PushWithHand(startTime, duration, depth)
                .Select(static step => At(step.Time, new(step.X, step.Y), Ease.InOut));
    }

    static (float Time, float X, float Y, float Turn)[] PushWithHand(float startTime, float duration, float depth) =>
        [HandAt(startTime), HandAt(startTime + duration / 2, y: -depth), HandAt(startTime + duration)];
}
