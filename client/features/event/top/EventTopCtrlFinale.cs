namespace Quorel.Features.Event.Top;

/// <summary>
/// The animation at the end of an event: the player's place counts up to the final one, its rewards fly into the
/// presents, and the number moves to its usual place on the page.
/// </summary>
public sealed class EventTopCtrlFinale : Component
{
    const float CountDuration = 1.5f, LookDuration = 0.8f, MoveAsideDuration = 0.3f, RewardDelay = 0.14f,
        FlightDuration = 0.5f;

    /// <summary>
    /// The sizes of the number while it is in the middle, and when it reaches its usual place on the page.
    /// </summary>
    const float MiddleScale = 1.3f, PageScale = 0.47f;

    /// <summary>The place from which the number counts up.</summary>
    const int StartPlace = 99;

    const int LastMedalPlace = 3;

    [Authored] SceneObject m_text = null!, m_stage = null!, m_rewards = null!;
    [Authored] Label m_labelPlace = null!;
    [Authored] Sprite m_medal = null!;
    [Authored] Picture[] m_reward = [];

    static string GetSeenKey(MEventObject row) => SysUser.PlayerSettingKey($"Event_Finale_{row.event_id}_");

    /// <summary>Plays the animation, unless the player has no place or has seen it before.</summary>
    /// <param name="number">The number at its usual place on the page, which appears at the end.</param>
    public void Play(MEventObject row, SceneObject number, SceneObject presents)
    {
        int place = (int)(ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.self_ranking ?? 0);
        if (place == 0 || AppSaveDataManager.GetString(GetSeenKey(row), "") == row.event_ed_date) return;
        AppSaveDataManager.SetString(GetSeenKey(row), row.event_ed_date!);
        AppSaveDataManager.Save();
        Run(Show(place, [.. RewardsOf(row, place).Take(m_reward.Length)], number, presents));
    }

    static IEnumerable<ItemEventInfoObject> RewardsOf(MEventObject row, int place)
    {
        if (SysUser.GetEventTrainingCardObject(row.event_id) is { get_flag: 1 })
            yield return new() { type = (int)Sys.ItemType.TrainingCard, option_id = row.event_id, num = 1 };
        foreach (var reward in SysMaster.GetEventRankingRewardObjectList(row.event_id)
            ?.Find(one => place <= one.max_event_ranking)?.reward?.item_event_info ?? [])
            yield return reward;
    }

    IEnumerator Show(int place, ItemEventInfoObject[] rewards, SceneObject number, SceneObject presents)
    {
        (m_text.Active, m_stage.Active, m_medal.Object.Active, number.Active) = (false, true, false, false);
        var (numberObject, sidePlace) = (m_labelPlace.Object, m_labelPlace.Object.Position);
        (numberObject.Position, numberObject.Scale) = (Vector3.Zero, new(MiddleScale));
        foreach (var one in m_reward) one.Object.Active = false;
        // A single row of rewards is centred.
        if (rewards.Length <= m_reward.Length / 2) m_rewards.Position = new(0, -m_reward[0].Object.Position.Y, 0);
        var sheet = SysSound.GeResultSe();
        var sound = AppCueSheetManager.Instance?.addCueSheetList(sheet.cueSheetName, false, sheet.cueSheetPath);
        sound?.playSe("1");
        var counter = Rolling.Of(m_labelPlace);
        counter.Set(StartPlace);
        counter.RunTo(place, CountDuration);
        while (counter.IsRolling) yield return null;
        sound?.forceStop("1");
        sound?.playSe("3");
        Tween(numberObject, TweenKind.PunchScale, 0.6f, "linear", new(0.6f, 0.6f, 0));
        yield return Wait.Seconds(LookDuration);
        Tween(numberObject, TweenKind.MoveTo, MoveAsideDuration, "easeInOutQuad", sidePlace);
        Tween(numberObject, TweenKind.ScaleTo, MoveAsideDuration, "easeInOutQuad", Vector3.One);
        yield return Wait.Seconds(MoveAsideDuration);
        m_medal.Object.Active = place <= LastMedalPlace;
        m_medal.Name = $"Place_{Math.Clamp(place, 1, LastMedalPlace)}";

        for (int i = 0; i < rewards.Length; i++)
        {
            yield return Wait.Seconds(RewardDelay);
            m_reward[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(rewards[i].type,
                rewards[i].option_id), AppSceneEventTop.TagName);
            m_reward[i].Object.Active = true;
            Tween(m_reward[i].Object, TweenKind.ScaleFrom, 0.3f, "easeOutBack", Vector3.Zero);
        }
        yield return Wait.Seconds(LookDuration);
        for (int i = 0; i < rewards.Length; i++)
        {
            Fly(m_reward[i].Object, presents);
            yield return Wait.Seconds(RewardDelay);
        }
        yield return Wait.Seconds(FlightDuration);
        m_medal.Object.Active = false;
        Tween(numberObject, TweenKind.MoveTo, FlightDuration, "easeInOutQuad",
            numberObject.Parent!.FromScenePoint(number.ScenePosition));
        Tween(numberObject, TweenKind.ScaleTo, FlightDuration, "easeInOutQuad", new(PageScale));
        yield return Wait.Seconds(FlightDuration);
        (m_text.Active, m_stage.Active, number.Active, numberObject.Position) = (true, false, true, sidePlace);
    }

    /// <summary>Lets a reward fly into the presents in an arc, and shrinks it on the way.</summary>
    static void Fly(SceneObject thing, SceneObject presents)
    {
        Vector3 from = thing.Position, to = thing.Parent!.FromScenePoint(presents.ScenePosition),
            top = Vector3.Lerp(from, to, 0.35f) + new Vector3(0, 70, 0);
        Tween(thing, TweenKind.ScaleTo, FlightDuration, "easeInQuad", new(0.5f));
        ObjectTween.Play(thing, TweenKind.MoveTo, new Dictionary<string, object>
        {
            ["time"] = FlightDuration, ["easeType"] = "easeInQuad", ["path"] = (Vector3[])[from, top, to]
        }, () =>
        {
            thing.Active = false;
            (thing.Position, thing.Scale) = (from, Vector3.One);
            AppBasicCueSheet.OkPlay();
            Punch(presents, 0.12f);
        });
    }

    static void Punch(SceneObject thing, float strength)
    {
        ObjectTween.StopAll(thing);
        thing.Scale = Vector3.One;
        Tween(thing, TweenKind.PunchScale, 0.5f, "linear", new(strength, strength, 0));
    }

    static void Tween(SceneObject thing, TweenKind kind, float seconds, string curve, Vector3 value) =>
        ObjectTween.Play(thing, kind, new Dictionary<string, object>
        {
            ["time"] = seconds, ["easeType"] = curve, ["x"] = value.X, ["y"] = value.Y, ["z"] = value.Z
        });

    protected override void Gone() => AppCueSheetManager.Instance?.removeCueSheet(SysSound.GeResultSe().cueSheetName);
}
