using Quorel.Ui.People;

namespace Quorel.Features.Growth;

/// <summary>
/// The animation of a special training: only the door of the room shows, until the actor steps out of a cloud of chalk
/// and says what the training was like.
/// </summary>
public sealed class MemberStagingParamUpMain : GrowthStaging
{
    const string Off = "All_00_Off", DoorShown = "All_01_In", StepOut = "All_02_In", StandOutside = "All_02_On",
        Shine = "All_03_On";
    const string BalloonOff = "Off", BalloonIn = "In", BalloonOut = "Out", NoItem = "Item_Off";

    /// <summary>The actor's face for each line.</summary>
    static readonly string[] s_faces = ["surprised", "wry", "smile", "laugh"];

    /// <summary>The sounds behind the door, of which one is chosen at random. The empty one is silence.</summary>
    static readonly string[] s_noises = [CrateCue, WhistleCue, SplashCue, StepsCue, SqueakCue, ""];

    [Authored, Plays(Off, DoorShown, StepOut, StandOutside, Shine)] Animator m_ctrlAll = null!;
    [Authored, Plays(BalloonOff, BalloonIn, BalloonOut, "Next")] Animator m_ctrlBalloon = null!;
    [Authored, Plays(NoItem, "Item_01", "Item_02", "Item_03", "Item_04")] Animator m_ctrlItem = null!;
    [Authored] Label m_label = null!;
    [Authored] Picture[] m_item = [];
    [Authored] LivingFigure m_imgChr = null!;

    public LivingFigure img_Chr => m_imgChr;

    protected override IEnumerator PlayStaging()
    {
        string noiseBehindDoor = s_noises[Random.Shared.Next(s_noises.Length)];
        if (noiseBehindDoor != "") PlaySound(noiseBehindDoor);
        yield return RunUntilTap(Play(m_ctrlAll, DoorShown));
        yield return Speak();

        int[] itemIds = [.. Screen.TrainingItemIds()];
        for (int i = 0; i < itemIds.Length; i++) m_item[i].Texture =
            AppResourceManager.Load<Texture>(SysPath.GetItem(itemIds[i]), AppSceneMemberStaging.TagName);
        m_ctrlAll.Restart(Shine);
        if (itemIds.Length == 0) yield break;
        PlaySound(PopCue);
        yield return RunUntilTap(Play(m_ctrlItem, $"Item_0{itemIds.Length}"));
        m_ctrlItem.Restart(NoItem);
    }

    /// <summary>Lets the actor speak, a line for each tap.</summary>
    IEnumerator Speak()
    {
        PlayVoice(ExclamationVoice);
        int lineIndex = 0;
        if (!Lines().Any()) yield return Play(m_ctrlAll, StepOut);
        foreach (string line in Lines())
        {
            m_label.Text = line;
            m_imgChr.Speak(line, s_faces[Math.Min(lineIndex, s_faces.Length - 1)]);
            bool isFirstLine = lineIndex == 0;
            m_ctrlBalloon.Restart(isFirstLine ? BalloonIn : "Next");
            lineIndex++;
            if (isFirstLine) yield return Play(m_ctrlAll, StepOut);
            m_ctrlAll.Play(StandOutside);
            yield return WaitForTap();
        }
        m_imgChr.StopSpeaking();
        m_imgChr.Face = "smile";
        yield return Play(m_ctrlBalloon, BalloonOut);
    }

    static IEnumerable<string> Lines()
    {
        var asset = AppResourceManager.Load<StagingParamUpDataAsset>(StagingParamUpDataAsset.AssetPath,
            AppSceneMemberStaging.TagName);
        var messages = Screen.Card.specialtraining switch
        {
            2 => asset?.specialtraining2,
            3 => asset?.specialtraining3,
            _ => asset?.specialtraining1
        };
        return messages?.Find(static message => message.chrID == Screen.MCard.chara_id)?.Lines ?? [];
    }
}
