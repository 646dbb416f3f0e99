namespace Quorel.Features.Theater.Casting;

/// <summary>
/// A role and its actor, shown as a mirror in the dressing room. The mirror is dark until the role is cast.
/// </summary>
public sealed class PerformanceUnitSelMainSelectIcon : Component
{
    /// <summary>Seconds in which the bulbs light up, from below.</summary>
    const float LightUpDuration = 0.2f;

    [Authored, Plays("On", "Sway", "No", "Breathe")] Animator m_frame = null!;
    [Authored, Plays("In", "Off")] Animator m_face = null!;

    /// <summary>Lets the portrait of the actor who had the role before leave.</summary>
    [Authored, Plays("Out", "Off")] Animator m_oldPortraitMove = null!;

    [Authored] Sprite m_bulbs = null!, m_plate = null!, m_badge = null!;
    [Authored] Picture m_portrait = null!, m_oldPortrait = null!;
    [Authored] Label m_plateName = null!, m_role = null!, m_question = null!;
    [Authored] SceneObject m_ribbon = null!;
    [Authored] TouchArea m_area = null!;

    Routine? m_lightRoutine;

    public int CardId { get; private set; } = UICardIcon.NoNumber;

    static PerformanceUnitSelManager CurrentPlay => PerformanceUnitSelManager.Instance!;

    public void Create(PerformanceUnitSelManager.CastPlate plate, string role, Action clickEvent)
    {
        m_plate.Name = plate.spriteName;
        m_plateName.Text = plate.labelName;
        m_role.Text = role;
        m_bulbs.Filled = 0;
        AppClickSoundEventClick.Get(m_area.Object).Click += _ => clickEvent();
        LongTapHelper.Get(m_area.Object).OnLongTap += () =>
        {
            if (CardId > 0)
                StaticDialog.CardDetail_InAlbumCard(CardId, seasonBadges: [CurrentPlay.GetSeasonBadge(CardId)]);
        };
    }

    /// <summary>Changes the actor: the old face leaves to the left, and the new one comes in from the right.</summary>
    /// <param name="isOriginalActor">Whether the actor played the role on the first night.</param>
    /// <param name="delay">Seconds to wait, so that several mirrors can change one after another.</param>
    public void Change(int cardId, bool isOriginalActor, float delay = 0)
    {
        bool hasActor = cardId > 0;
        bool hadOtherActor = CardId > 0 && CardId != cardId;
        CardId = cardId;
        m_question.Object.Active = !hasActor;
        m_ribbon.Active = isOriginalActor;
        m_badge.Object.Active = CurrentPlay.IsEventBoost(cardId);
        var seasonSprites = SeasonSprites.Of([CurrentPlay.GetSeasonBadge(cardId)]);
        m_badge.Name = "Badge_Season" + (seasonSprites.Season ?? seasonSprites.Revival);
        if (hadOtherActor)
        {
            m_oldPortrait.Texture = m_portrait.Texture;
            m_portrait.Texture = null;
            m_oldPortraitMove.Restart("Out");
        }
        if (!hasActor)
        {
            SwitchBulbs(isOn: false);
            return;
        }
        SysDownload.DownloadThen(this, AppScenePerformanceUnitSel.TagName,
            [SysPath.GetCard05(cardId)], () => Run(ShowFace(cardId, delay)));
    }

    /// <summary>Turns the bulbs on, from below, or off at once.</summary>
    public void SwitchBulbs(bool isOn, float delay = 0)
    {
        m_lightRoutine?.Stop();
        m_bulbs.Filled = 0;
        if (isOn) m_lightRoutine = Run(LightUp(delay));
    }

    /// <summary>Plays a movement of the mirror: it sways once, shakes for "no", breathes, or rests.</summary>
    public void PlayMovement(string state) => m_frame.Restart(state);

    IEnumerator ShowFace(int cardId, float delay)
    {
        yield return Wait.Seconds(delay);
        // Another actor may have been picked meanwhile.
        if (CardId != cardId) yield break;
        m_portrait.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard05(cardId),
            AppScenePerformanceUnitSel.TagName);
        m_face.Restart("In");
        if (m_bulbs.Filled == 0) SwitchBulbs(isOn: true);
    }

    IEnumerator LightUp(float delay)
    {
        yield return Wait.Seconds(delay);
        // The bulbs around the mirror go on from below.
        while (m_bulbs.Filled < 1)
        {
            m_bulbs.Filled = Math.Min(1, m_bulbs.Filled + AppTime.deltaTime / LightUpDuration);
            yield return null;
        }
    }
}
