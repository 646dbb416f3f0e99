/*
 * Fills the page of one candidate with a title bar, a poster, a profile and, for the favourite, a
 * picture with thanks. SetUp passes the data on to the parts and gives the message object to the
 * profile, whose button brings it in. SdChrBase wraps the small figure and is used by the profile
 * and by the cut-in alike.
 */
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Lesson;
using Quorel.Features.Mission;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Vote;

/// <summary>The page of a candidate: a small figure with its numbers, and the poster that hangs all over town.</summary>
public sealed class EventVoteChrMain : ScreenPage
{
    public const string Path = "Prefab/UI/Event/Event_Vote_ChrMain";

    [Authored] EventVoteChrMainProfile m_eventVoteChrMainProfile = null!;
    [Authored] Picture m_imgPoster = null!;
    [Authored] EventVoteChrMainMsg m_eventVoteChrMainMsg = null!;

    public void SetUp(EventData data)
    {
        bool over = data.VoteSection == Sys.VoteSection.End;
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Ev_Title05), Text(over ? Words.Ev_Title03_FlowText02 : Words.Ev_Title10_FlowText01),
            Text(over ? Words.Ev_Title03_FlowText04 : Words.Ev_Title10_FlowText02), data.IsEventVoteFavorite ? Text(Words.Ev_Title03_FlowText05) : null);
        m_imgPoster.Texture = AppResourceManager.Load<Texture>(data.PathPosterTexture, AppSceneEventVoteChrMain.TagName);
        // For a candidate who isn't the favourite the message stays unfilled, and the profile
        // hides the button that would open it.
        if (data.IsEventVoteFavorite) m_eventVoteChrMainMsg.Init(data);
        m_eventVoteChrMainMsg.Object.Active = false;
        m_eventVoteChrMainProfile.Init(data, m_eventVoteChrMainMsg);
    }

    public static string Text(Words text, params object?[] args) => EventVoteChrSelectMain.Text(text, args);
}

/// <summary>A candidate as a small figure.</summary>
public sealed class SdChrBase
{
    readonly CharactorSdScript m_sdScript;

    public SdChrBase(SceneObject parent, string picture, string tag)
    {
        m_sdScript = AppUIManager.CreateInstance(SysPath.SdChr.Prefab.SdChr, parent, tag).Get<CharactorSdScript>()!;
        m_sdScript.SetTexture(AppResourceManager.Load<Texture>(picture, tag));
    }

    /// <summary>
    /// Act and face run on two animators, so a caller names both. The body is stopped first, so
    /// that a running act gives way to the new one.
    /// </summary>
    public void Play(string act, string face)
    {
        var body = AnimatorHelper.Get(m_sdScript.ctrlActAnimator!);
        body.Stop();
        body.Play(act);
        AnimatorHelper.Get(m_sdScript.ctrlFaceAnimator!).Play(face);
    }
}

/// <summary>After the vote the favourite thanks the player, in a picture of its own.</summary>
public sealed class EventVoteChrMainMsg : CommonAnimatorObject
{
    [Authored] Picture m_imgBg = null!, m_imgChr = null!;
    [Authored] Label m_labelMsg = null!, m_name = null!;
    [Authored] Sprite m_plate = null!;
    [Authored] CommonButton m_button = null!;

    public void Init(EventData data)
    {
        const string tag = AppSceneEventVoteChrMain.TagName;
        m_imgBg.Texture = AppResourceManager.Load<Texture>(data.PathMsgBgTexture, tag);
        // Without a message picture of its own, the candidate appears in the ordinary one.
        m_imgChr.Texture = AppResourceManager.Load<Texture>(data.PathMsgChrTexture == "" ? data.PathChrTexture : data.PathMsgChrTexture, tag);
        (m_labelMsg.Text, m_name.Text) = (data.Candidate.thanks_serif ?? "", SysString.GetCharaFirstName(data.Candidate.chara_id));
        // When there is no colour for the character, the plate keeps the one it has.
        if (LessonMainDataAsset.PlateOf(data.Candidate.chara_id, tag) is { } colour) m_plate.Tint = colour;
        // The object is switched off in the callback of Out and not at the tap, which leaves time
        // for the way out to be seen.
        m_button.SetDelegate(_ => Out(() => Object.Active = false, true));
    }
}
