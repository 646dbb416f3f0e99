namespace Quorel.Features.Event.Top;

/// <summary>
/// The animation at the end of an event: the player's place counts up to the final one, its rewards fly into the
/// presents, and the number moves to its usual place on the page.
/// </summary>
public sealed class EventTopCtrlFinale : Component
{
    /// <summary>The seconds in which the player can look at the final place, and then at its rewards.</summary>
    const float LookingDuration = 0.8f;
    const float CountDuration = 1.5f, MoveAsideDuration = 0.3f, RewardDelay = 0.14f, FlightDuration = 0.5f;

    /// <summary>How many times larger the number is while it stands in the middle.</summary>
    const float MiddleScale = 1.3f;

    /// <summary>The size to which the number shrinks on its way to its usual place on the page.</summary>
    const float PageScale = 0.47f;

    /// <summary>The part of the way to the presents on which a flying reward rises.</summary>
    const float TopShare = 0.35f;

    /// <summary>How far a flying reward rises above the straight way to the presents.</summary>
    const float TopHeight = 70;

    const string CountCue = "1", PlaceCue = "3";

    /// <summary>The number with which the count to the player's place begins.</summary>
    const int FirstCountedRank = 99;

    const int LastMedalPlace = 3;

    [Authored] SceneObject m_text = null!, m_finaleObjects = null!, m_rewards = null!;
    SceneObject TextAfterFinale => m_text;
    [Authored] Label m_labelPlace = null!;
    [Authored] Sprite m_medal = null!;
    [Authored] Picture[] m_reward = [];

    static string GetSeenKey(MEventObject row) => SysUser.PlayerSettingKey($"Event_Finale_{row.event_id}_");

    /// <summary>Plays the animation, unless the player has no place or has seen it before.</summary>
    /// <param name="pageNumber">The number at its usual place on the page, which appears at the end.</param>
    public void Play(MEventObject row, SceneObject pageNumber, SceneObject presentsButton)
    {
        int rankingPlace = (int)(ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.self_ranking ?? 0);
        if (rankingPlace == 0 || AppSaveDataManager.GetString(GetSeenKey(row), "") == row.event_ed_date) return;
        AppSaveDataManager.SetString(GetSeenKey(row), row.event_ed_date!);
        AppSaveDataManager.Save();
        Run(Show(rankingPlace, [.. RewardsOf(row, rankingPlace).Take(m_reward.Length)], pageNumber, presentsButton));
    }

    static IEnumerable<ItemEventInfoObject> RewardsOf(MEventObject row, int rankingPlace)
    {
        if (SysUser.GetEventTrainingCardObject(row.event_id) is { get_flag: 1 })
            yield return new() { type = (int)Sys.ItemType.TrainingCard, option_id = row.event_id, num = 1 };
        foreach (var reward in SysMaster.GetEventRankingRewardObjectList(row.event_id)
            ?.Find(row => rankingPlace <= row.max_event_ranking)?.reward?.item_event_info ?? [])
            yield return reward;
    }

    IEnumerator Show(int rankingPlace, ItemEventInfoObject[] rewards, SceneObject pageNumber,
        SceneObject presentsButton)
    {
        TextAfterFinale.Active = false;
        m_finaleObjects.Active = true;
        m_medal.Object.Active = false;
        pageNumber.Active = false;
        var numberObject = m_labelPlace.Object;
        var sidePosition = m_labelPlace.Object.Position;
        numberObject.Position = Vector3.Zero;
        numberObject.Scale = new(MiddleScale);
        foreach (var picture in m_reward) picture.Object.Active = false;
        // A single row of rewards is centred.
        bool isSingleRow = rewards.Length <= m_reward.Length / 2;
        float firstRowY = m_reward[0].Object.Position.Y;
        if (isSingleRow) m_rewards.Position = new(0, -firstRowY, 0);
        var cueSheet = SysSound.GeResultSe();
        var sound = AppCueSheetManager.Instance?.addCueSheetList(cueSheet.cueSheetName,
            androidUseLowLatencyVoicePool: false, cueSheet.cueSheetPath);
        sound?.playSe(CountCue);
        var counter = Rolling.Of(m_labelPlace);
        counter.Set(FirstCountedRank);
        counter.RunTo(rankingPlace, CountDuration);
        while (counter.IsRolling) yield return null;
        sound?.forceStop(CountCue);
        sound?.playSe(PlaceCue);
        PlayTween(numberObject, TweenKind.PunchScale, seconds: 0.6f, curve: "linear", new(0.6f, 0.6f, 0));
        yield return Wait.Seconds(LookingDuration);
        PlayTween(numberObject, TweenKind.MoveTo, MoveAsideDuration, "easeInOutQuad", sidePosition);
        PlayTween(numberObject, TweenKind.ScaleTo, MoveAsideDuration, "easeInOutQuad", Vector3.One);
        yield return Wait.Seconds(MoveAsideDuration);
        m_medal.Object.Active = rankingPlace <= LastMedalPlace;
        m_medal.Name = $"Place_{Math.Clamp(rankingPlace, 1, LastMedalPlace)}";

        for (int i = 0; i < rewards.Length; i++)
        {
            yield return Wait.Seconds(RewardDelay);
            m_reward[i].Texture = AppResourceManager.Load<Texture>(
                SysPath.GetIcon(rewards[i].type, rewards[i].option_id), AppSceneEventTop.TagName);
            m_reward[i].Object.Active = true;
            PlayTween(m_reward[i].Object, TweenKind.ScaleFrom, seconds: 0.3f, curve: "easeOutBack", Vector3.Zero);
        }
        yield return Wait.Seconds(LookingDuration);
        for (int i = 0; i < rewards.Length; i++)
        {
            FlyToPresents(m_reward[i].Object, presentsButton);
            yield return Wait.Seconds(RewardDelay);
        }
        yield return Wait.Seconds(FlightDuration);
        m_medal.Object.Active = false;
        var usualPosition = numberObject.Parent!.FromScenePoint(pageNumber.ScenePosition);
        PlayTween(numberObject, TweenKind.MoveTo, FlightDuration, "easeInOutQuad", usualPosition);
        PlayTween(numberObject, TweenKind.ScaleTo, FlightDuration, "easeInOutQuad", new(PageScale));
        yield return Wait.Seconds(FlightDuration);
        TextAfterFinale.Active = true;
        m_finaleObjects.Active = false;
        pageNumber.Active = true;
        numberObject.Position = sidePosition;
    }

    /// <summary>Lets a reward fly into the presents in an arc, and shrinks it on the way.</summary>
    static void FlyToPresents(SceneObject reward, SceneObject presentsButton)
    {
        Vector3 startPosition = reward.Position;
        Vector3 endPosition = reward.Parent!.FromScenePoint(presentsButton.ScenePosition);
        Vector3 pointBelowTop = Vector3.Lerp(startPosition, endPosition, TopShare);
        Vector3 topPosition = pointBelowTop + new Vector3(0, TopHeight, 0);
        PlayTween(reward, TweenKind.ScaleTo, FlightDuration, "easeInQuad", new(0.5f));
        ObjectTween.Play(reward, TweenKind.MoveTo, new Dictionary<string, object>
        {
            ["time"] = FlightDuration, ["easeType"] = "easeInQuad",
            ["path"] = (Vector3[])[startPosition, topPosition, endPosition]
        }, () =>
        {
            reward.Active = false;
            reward.Position = startPosition;
            reward.Scale = Vector3.One;
            AppBasicCueSheet.OkPlay();
            Bounce(presentsButton, strength: 0.12f);
        });
    }

    static void Bounce(SceneObject target, float strength)
    {
        ObjectTween.StopAll(target);
        target.Scale = Vector3.One;
        PlayTween(target, TweenKind.PunchScale, seconds: 0.5f, curve: "linear", new(strength, strength, 0));
    }

    static void PlayTween(SceneObject target, TweenKind kind, float seconds, string curve, Vector3 value) =>
        ObjectTween.Play(target, kind, new Dictionary<string, object>
        {
            ["time"] = seconds, ["easeType"] = curve, ["x"] = value.X, ["y"] = value.Y, ["z"] = value.Z
        });

    protected override void Gone() => AppCueSheetManager.Instance?.removeCueSheet(SysSound.GeResultSe().cueSheetName);
}
