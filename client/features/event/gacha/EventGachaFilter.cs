namespace Quorel.Features.Event.Gacha;

/// <summary>
/// Darkens the page during a draw. The seal Pebblo watches in front of it, and lids that fly off land on his head.
/// </summary>
public sealed class EventGachaFilter : Component
{
    public const int MaxCapsuleTopCount = 3;
    const float LandDelay = 0.34f;

    /// <summary>
    /// How a lid can sit on Pebblo's head. The last way, over his eyes, is only for the lowest lid.
    /// </summary>
    static readonly string[] s_lidStates = ["Straight", "Askew", "Low"];

    [Authored, Plays("Filter_In", "Filter_Out")] Animator m_anime = null!;
    [Authored] TouchArea m_col = null!;
    [Authored] SceneObject m_linkPebblo = null!, m_tapHint = null!;

    /// <summary>The lids on Pebblo's head, the lowest first.</summary>
    [Authored, Plays("Off", "Straight", "Askew", "Low")] Animator[] m_pebbloLids = [];

    Cards.SdMascot m_pebblo = null!;
    int m_droppedLidCount;

    /// <summary>The hint that is shown while the draw waits for a tap.</summary>
    public SceneObject Hint => m_tapHint;

    /// <summary>Sets what a tap anywhere, or the back key, does.</summary>
    public void OnTap(Action onTapped)
    {
        TouchEvents.Of(m_col).Click = _ => onTapped();
        AppAndroidBackManager.HandleKeysWhileActive(Object, onBack: onTapped);
    }

    protected override void Begin() => m_pebblo = AppSceneEventGacha.CreatePebblo(m_linkPebblo);

    /// <summary>Drops a lid onto Pebblo's head, where it stays. Sometimes Pebblo claps.</summary>
    public void DropLid()
    {
        if (m_droppedLidCount == m_pebbloLids.Length) return;
        var lid = m_pebbloLids[m_droppedLidCount];
        lid.Object.FindFirst<Sprite>()!.Name = "Pebble_Top_" + EventGachaMain.Instance.FruitOfChosenSlot;
        bool isLowestLid = m_droppedLidCount == 0;
        int possibleStateCount = isLowestLid ? s_lidStates.Length : s_lidStates.Length - 1;
        lid.Play(s_lidStates[Random.Shared.Next(possibleStateCount)], startProgress: 0);
        m_droppedLidCount++;
        Run(ReactToLid());

        IEnumerator ReactToLid()
        {
            yield return Wait.Seconds(LandDelay);
            AppSceneEventGacha.PlaySound(AppSceneEventGacha.OpenCue);
            bool pebbloClaps = Random.Shared.Next(2) == 0;
            if (pebbloClaps) m_pebblo.TouchAction();
        }
    }

    /// <summary>Plays a state of the animator. "Filter_In" removes all lids first.</summary>
    public IEnumerator Play(string state)
    {
        bool isDrawBeginning = state == "Filter_In";
        if (isDrawBeginning)
        {
            m_droppedLidCount = 0;
            foreach (var lid in m_pebbloLids) lid.Play("Off", startProgress: 0);
        }
        m_anime.Play(state, startProgress: 0);
        while (m_anime.Progress < 1) yield return null;
    }
}
