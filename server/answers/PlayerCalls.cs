/*
 * Registers a player and changes what belongs to him: profile, tutorial step, worn titles, options
 * and notices. Handlers check the request and answer with a status code if it doesn't fit;
 * otherwise they write straight into the player's data. Names go through IsValidName, both at
 * registration and in later changes. The end of the tutorial is noted here and read by the home
 * page, which holds back the first gifts because of it.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorel.Server.Answers;

/// <summary>Answers the calls about the player: names, tutorial, titles, options, notices seen.</summary>
static partial class PlayerCalls
{
    /// <summary>
    /// Names are measured in letters as a reader sees them, but the comment in UTF-16 units.
    /// MaxLetterLength limits the units that one such letter may take.
    /// </summary>
    const int MaxNameLength = 10, MaxHeroineLength = 5, MaxCommentLength = 60, MaxLetterLength = 4;

    public static void AddTo(CallTable calls)
    {
        // Registration has to work without a player; RegisterPlayer even refuses if there is one.
        calls.Handle(Calls.PlayerRegister, RegisterPlayer, needsNoPlayer: true);
        calls.Handle(Calls.PlayerUpdate, UpdateProfile, worksAfterDayChange: true);
        calls.Handle(Calls.TutorialProgress, SaveTutorialStep, worksAfterDayChange: true);
        calls.Handle(Calls.TitleEquipment, WearTitles, worksAfterDayChange: true);
        calls.Handle(Calls.TitleReward, ReceiveTitleReward);
        calls.Handle(Calls.OptionUpdate, SaveOptions, worksAfterDayChange: true);
        calls.Handle(Calls.AnnounceDown, MarkNoticesSeen);
    }

    static enStatusCode RegisterPlayer(Visit visit, Api.Player.Register.Request.Main request)
    {
        if (visit.Account == "") return enStatusCode.Forbidden;
        if (visit.Player is not null) return enStatusCode.Conflict;
        // This check comes first because it also refuses null, on which the calls below rely.
        if (!IsValidName(request.player_name, MaxNameLength) || !IsValidName(request.heroine_name, MaxHeroineLength))
            return enStatusCode.BadRequest;
        if (visit.World.IsBanned(request.player_name!) || visit.World.IsBanned(request.heroine_name!))
            return enStatusCode.ContainedNgword;
        Profiles.Register(visit, request.player_name!, request.heroine_name!);
        return enStatusCode.OK;
    }

    /// <summary>
    /// Changes only the fields that are sent; null leaves a field as it is.
    /// </summary>
    static Answer<Api.Player.Update.Response.Main> UpdateProfile(Visit visit, Api.Player.Update.Request.Main request)
    {
        var user = visit.User;
        // All three texts are checked for banned words before the first one is stored.
        if (new[] { request.player_name, request.heroine_name, request.self_introduction }.Any(text => text is not null
            && visit.World.IsBanned(text)))
            return enStatusCode.ContainedNgword;
        if (request.player_name is { } name)
        {
            if (!IsValidName(name, MaxNameLength)) return enStatusCode.BadRequest;
            user.player_name = name;
        }
        if (request.heroine_name is { } heroine)
        {
            if (!IsValidName(heroine, MaxHeroineLength)) return enStatusCode.BadRequest;
            user.heroine_name = heroine;
        }
        if (request.self_introduction is { } comment)
        {
            // An empty comment is allowed, and so clears the old one.
            if (comment.Length > MaxCommentLength) return enStatusCode.BadRequest;
            user.self_introduction = comment;
        }
        if (request.birthday is { } birthday)
        {
            // Both 2001-3-7 and 2001-03-07 are read. The date may not lie in the future, and the
            // text is stored as it was sent.
            if (!DateTime.TryParseExact(birthday, "yyyy-M-d", CultureInfo.InvariantCulture,
                DateTimeStyles.None, out var date) || date > visit.Now)
                return enStatusCode.BadRequest;
            if (!string.IsNullOrEmpty(user.birthday)) return enStatusCode.AlreadyFlagged; // it is given once
            user.birthday = birthday;
        }
        return new Api.Player.Update.Response.Main();
    }

    /// <summary>Whether the text can be a name. A letter with accents counts as one, but may have only a few.</summary>
    static bool IsValidName(string? name, int maxLength)
    {
        if (string.IsNullOrWhiteSpace(name) || ControlCharacterPattern().IsMatch(name)) return false;
        int letterCount = 0;
        // Steps from one visible letter to the next. An "e" with two combining accents counts as
        // one letter of length 3; with four accents it has length 5 and is refused. With a maximum
        // of 10, the eleventh letter ends the loop.
        for (int position = 0, letterLength; position < name.Length; position += letterLength)
        {
            letterLength = StringInfo.GetNextTextElementLength(name, position);
            if (letterLength > MaxLetterLength || ++letterCount > maxLength) return false;
        }
        return true;
    }

    static Answer<Api.Tutorial.Progress.Response.Main> SaveTutorialStep(Visit visit,
        Api.Tutorial.Progress.Request.Main request)
    {
        var user = visit.User;
        // Once the tutorial is cleared, its step is fixed, so the gifts at its end are given only
        // once.
        if (request.main_tutorial_id is { } step && user.main_tutorial_clear_flag == 0)
        {
            // The step never goes back: if 30 is stored and 20 arrives, 30 stays.
            user.main_tutorial_id = Math.Max(user.main_tutorial_id, step);
            // A player who has skipped the first episodes can still read on from here.
            visit.TryOpenEpisode(act: 1, TutorialStep.Episode(user.main_tutorial_id));
            if (step >= TutorialStep.End)
            {
                user.main_tutorial_clear_flag = 1;
                // HomeCalls compares this time with the last sign-in to tell whether the player
                // was away at all.
                visit.Player.Notes.TutorialEnd = visit.NowText;
                visit.PutBestCardIntoDecks();
                visit.Give(visit.World.Reward(Occasion.Evening), visit.PresentText("evening"), asPresent: true);
            }
        }
        // Each bit stands for a scene already seen, and bits are only added: 5 stored and 2 sent
        // give 7. This also works after the main tutorial.
        if (request.scene_tutorial_id is { } seenTutorials) user.scene_tutorial_id |= seenTutorials;
        return new Api.Tutorial.Progress.Response.Main();
    }

    static Answer<Api.Title.Equipment.Response.Main> WearTitles(Visit visit, Api.Title.Equipment.Request.Main request)
    {
        bool HasTitle(int title) => visit.User.u_title?.Any(row => row.title_id == title) == true;
        // The second title may be left out, which takes off the one worn before. If given, it must
        // be owned and differ from the first.
        bool isSecondAllowed = request.title_id2 is not { } secondTitle
            || HasTitle(secondTitle) && secondTitle != request.title_id;
        if (!HasTitle(request.title_id) || !isSecondAllowed) return enStatusCode.BadRequest;
        (visit.User.title_id, visit.User.title_id2) = (request.title_id, request.title_id2);
        return new Api.Title.Equipment.Response.Main();
    }

    static Answer<Api.Title.Reward.Response.Main> ReceiveTitleReward(Visit visit, Api.Title.Reward.Request.Main request)
    {
        if (visit.User.u_title?.FirstOrDefault(row => row.title_id == request.title_id) is not { } title)
            return enStatusCode.BadRequest;
        // The reward can be taken once. The flag is set before the reward is given, so a repeated
        // call ends here.
        if (title.receipt_flag == 1) return enStatusCode.AlreadyFlagged;
        title.receipt_flag = 1;
        // An empty place lets the home page announce the next title on another day, as it fills
        // this field only when it is null.
        if (visit.Announcements.last_get_title_id == title.title_id) visit.Announcements.last_get_title_id = null;
        var reward = visit.World.Master.m_title!.First(row => row.title_id == request.title_id).reward;
        // True only if the reward is exactly one entry and that is a song, which is then given
        // directly. Anything else comes as a present.
        bool isSong = reward?.item_event_info is [{ type: (int)ItemType.Music }];
        return new Api.Title.Reward.Response.Main
        {
            title_achievement = visit.Give(reward, visit.PresentText("title"), asPresent: !isSong)
        };
    }

    static Answer<Api.Option.Update.Response.Main> SaveOptions(Visit visit, Api.Option.Update.Request.Main request)
    {
        (visit.User.u_option ??= new()).auto_card_lock_bit = request.auto_card_lock_bit;
        return new Api.Option.Update.Response.Main();
    }

    /// <summary>
    /// Only a flag of 1 clears its notice; the others stay and can be shown again.
    /// </summary>
    static Answer<Api.Announce.Down.Response.Main> MarkNoticesSeen(Visit visit,
        Api.Announce.Down.Request.Main seenNotices)
    {
        var notices = visit.Announcements;
        // The title isn't cleared here but marked as announced, and only the one now shown, so
        // that others still get their turn.
        if (seenNotices.title_flag == 1)
            visit.MarkTitlesAnnounced(title => title.title_id == notices.last_get_title_id);
        if (seenNotices.task_rookie_flag == 1) notices.last_get_task_rookie_id = null;
        if (seenNotices.task_flag == 1)
            notices.last_get_task_daily_id = notices.last_get_task_weekly_id = notices.last_get_task_limited_id = null;
        if (seenNotices.event_finish_flag == 1) notices.event_finish_flag = 0;
        if (seenNotices.event_reward_receipt_flag == 1) notices.event_reward_receipt_flag = 0;
        if (seenNotices.review_tutorial_flag == 1) notices.review_tutorial_flag = 0;
        if (seenNotices.story_open_flag == 1) notices.story_open_flag = 0;
        if (seenNotices.change_item_flag == 1) notices.change_item = null;
        if (seenNotices.rank_replace_flag == 1)
            (notices.rank_replace_reward, notices.rank_replace_old_rank) = (null, 0); // a new rank and its reward
        return new Api.Announce.Down.Response.Main();
    }

    /// <summary>
    /// The class C covers control and format characters, and also surrogates. As .NET tests each
    /// UTF-16 unit by itself, characters stored as surrogate pairs are refused, too.
    /// </summary>
    [GeneratedRegex(@"\p{C}")]
    private static partial Regex ControlCharacterPattern();
}
