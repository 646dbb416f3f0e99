namespace Quorel.Features.Vote.Select;

/// <summary>The state of a vote, for the page of all candidates.</summary>
public sealed class EventVoteChrSelectData(int event_id)
{
    /// <summary>The guide, who speaks as long as the player hasn't cheered for any candidate.</summary>
    public const int RuvelChara = (int)Sys.CharaID.Ruvel;

    /// <summary>The card that shows the guide.</summary>
    public const int RuvelCard = 361;
    public const string PathMain = "Prefab/UI/Event/Event_Vote_ChrSelect",
        PathListItem = "Prefab/UI/Event/Event_Vote_ChrSelect_Item";

    /// <param name="rankUp">Above 0 if the candidate has risen at the last count.</param>
    /// <param name="getTitle">Whether the player has given enough cheers for the candidate's title.</param>
    public sealed record CharaData(int charaId, int cardId, int rankUp, bool getTitle);

    public sealed record FavoriteData(int cardId, int charaId, string text,
        string voiceType, string voiceCueSheet, string voiceCueName);

    CharaData[] m_charas = [];

    public int EventId => event_id;
    public int CharaLength => m_charas.Length;
    public Sys.VoteSection Section { get; private set; }
    public DateTime End { get; private set; }
    public FavoriteData Favorite { get; private set; } = new(RuvelCard, RuvelChara, "", "", "", "");

    /// <summary>When the votes were last counted. Null before the first count.</summary>
    public DateTime? UpDateTime { get; private set; }
    public DateTime? MiddleResultDate { get; private set; }

    /// <summary>Whether the first count has been announced; <see cref="ResultFinal"/> is for the final one.</summary>
    public bool ResultInterval { get; private set; }
    public bool ResultFinal { get; private set; }

    /// <summary>Whether the favourite is a candidate, and not the guide.</summary>
    public bool IsMember => Favorite.charaId != RuvelChara;

    public CharaData? GetChara(int index) => m_charas.ElementAtOrDefault(index);
    public static Texture? GetIcon(int charaId) =>
        AppResourceManager.Load<Texture>(PathIcon(charaId), AppSceneEventVoteChrSelect.TagName);

    static string PathIcon(int charaId) => $"Img/VoteIcon/VoteIcon_{charaId:000}.png";

    /// <summary>Asks the server for the state of the vote, and downloads the page's files as far as possible.</summary>
    public void Refresh(Component owner, Action onReady) =>
        SysRequestEventCheer.EventCheer(event_id, SysRequest.OnSuccess(Calls.MypageEventcheer, answer =>
        {
            var tag = AppSceneEventVoteChrSelect.TagName;
            ReadAnswer(answer);
            string asset = EventVoteChrSelectAsset.PathOf(event_id);
            var favourite = SysUser.GetEventVoteFavorite(event_id);
            (int cardId, int charaId) = favourite == null
                ? (RuvelCard, RuvelChara)
                : (favourite.card_id2, favourite.chara_id); // the card that this page shows
            SysDownload.DownloadThen(owner, tag,
                [.. m_charas.Select(static candidate => PathIcon(candidate.charaId)), SysPath.GetCard20(cardId), asset],
                onLoaded: LoadFavorite, onMissing: LoadFavorite);

            void LoadFavorite()
            {
                var speech = EventVoteChrSelectAsset.Find(event_id, charaId, Section, tag) ?? new();
                Favorite = new(cardId, charaId, speech.text, speech.voiceType,
                    speech.voiceCueSheet, speech.voiceCueName);
                string[] sounds = speech.voiceCueSheet == ""
                    ? []
                    : [$"Sound/{speech.voiceType}/{speech.voiceCueSheet}.bank",
                        speech.voiceStreaming ? $"Sound/{speech.voiceType}/{speech.voiceCueSheet}.stream" : ""];
                SysDownload.DownloadThen(owner, tag, sounds.Where(static path => path != ""),
                    onLoaded: onReady, onMissing: onReady);
            }
        }));

    void ReadAnswer(Api.Mypage.Eventcheer.Response.Main answer)
    {
        var eventRow = SysMaster.GetEventObjectPassEventId(event_id);
        m_charas = eventRow == null
            ? []
            : [.. SysMaster.GetEventVoteCharaList(event_id)
                .Select(candidate => new CharaData(candidate.chara_id, candidate.card_id2,
                    rankUp: GetRankChange(candidate.chara_id),
                    getTitle: HasEarnedTitle(candidate.chara_id)))];
        UpDateTime = answer.vote_ranking_date is { } countDate ? SysRequest.StringToDate(countDate) : null;
        MiddleResultDate = eventRow?.middle_report_date is { } middleDate ? SysRequest.StringToDate(middleDate) : null;
        Section = SysMaster.GetEventVoteSection(event_id); // running, near its end, or over
        End = eventRow?.event_ed_date is { } endText ? SysRequest.StringToDate(endText) : default;
        ResultInterval = MiddleResultDate <= AppUser.Date;
        ResultFinal = eventRow?.final_report_date is { } finalDate
            && SysRequest.StringToDate(finalDate) <= AppUser.Date;

        int GetRankChange(int charaId) =>
            answer.ranking_info?.FirstOrDefault(place => place.chara_id == charaId)?.up_flag ?? 0;

        bool HasEarnedTitle(int charaId) =>
            SysUser.GetEventVoteChara(event_id, charaId)?.cheer_point >= eventRow?.title_border_point;
    }
}
