namespace Quorel.Features.Outing;

/// <summary>A spot as a stamp on the map: dark and locked, open, or with its postmark.</summary>
public sealed class OutingMapSpot : Component
{
    const string OpenSpotNumber = "Spot_Number_1", LockedSpotNumber = "Spot_Number_0";

    [Authored] Picture m_picture = null!;
    [Authored] Label m_name = null!, m_numberText = null!;
    [Authored] Sprite m_number = null!;
    [Authored] SceneObject m_chosen = null!, m_pop = null!;

    /// <summary>The sign of an open spot whose lesson the player hasn't done yet.</summary>
    [Authored] SceneObject m_unlessoned = null!;
    [Authored] TouchArea m_btnSpot = null!;
    [Authored] CommonButton m_btnReward = null!;

    /// <summary>The darkness over a locked spot, with a lock that falls off when the spot opens.</summary>
    [Authored, Plays("Off", "On", "Shake", "Open")] Animator m_dark = null!;
    [Authored, Plays("Off", "On", "Thump")] Animator m_postmark = null!;
    [Authored] public Colour m_awake, m_asleep;

    public OutingMapSpotData Data { get; private set; } = null!;
    bool m_isEventEnd;

    public void Init(OutingMapEventData outingData, OutingMapSpotData spot, Action<OutingMapSpot> onSelected)
    {
        int spotNumber = (int)spot.OutingSpot;
        m_isEventEnd = outingData.IsEventEnd;
        m_picture.Texture = AppResourceManager.Load<Texture>(
            OutingMapResourceManager.Path_OutingSpot_OutingSpot(outingData.OutingMapId, spot.OutingSpot),
            AppSceneOutingMap.TagName);
        (m_name.Text, m_numberText.Text) =
            (OutingMapUtil.NameOf(outingData.OutingMapId, spotNumber), spotNumber.ToString());
        AppClickSoundEventClick.Get(m_btnSpot.Object).Click += _ => onSelected(this);
        m_btnReward.SetDelegate(_ => OutingMapDialogManager.InRewardListDialog(outingData, spot.OutingSpot));
        RemoveArrow();
        Refresh(spot);
        if (spot.IsClear) m_postmark.Restart("Thump"); // the spot is stamped anew on each visit
    }

    public void Refresh(OutingMapSpotData spot)
    {
        Data = spot;
        // A new spot still looks locked until the player sees how it opens.
        bool isOpen = spot.IsUnlocked;
        m_dark.Restart(isOpen ? "Off" : "On");
        m_postmark.Restart(spot.IsClear ? "On" : "Off");
        m_number.Name = isOpen ? OpenSpotNumber : LockedSpotNumber;
        m_name.Tint = isOpen ? m_awake : m_asleep; // a locked spot's name is paler
        m_unlessoned.Active = spot.IsUnlessoned; // the lesson there hasn't been done yet
        // After the event an outing can leave from every spot, so no spot is marked.
        m_pop.Active = spot.HasOuting && !m_isEventEnd;
    }

    public void SetArrow() => m_chosen.Active = true;
    public void RemoveArrow() => m_chosen.Active = false;

    /// <summary>Shakes the lock of a locked spot.</summary>
    public void ShakeLock()
    {
        if (!Data.IsUnlocked) m_dark.Restart("Shake");
    }

    public IEnumerator Open()
    {
        m_dark.Restart("Open");
        AppSceneOutingMap.PlaySound(AppSceneOutingMain.GaugeRiseCue);
        yield return Wait.Seconds(m_dark.Length);
    }

    /// <summary>Removes the mark of a waiting outing when the outing's time is up.</summary>
    protected override void Tick(float step)
    {
        if (m_pop.Active && !Data.HasOuting) m_pop.Active = false;
    }
}
