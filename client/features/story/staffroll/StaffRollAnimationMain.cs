/*
 * Adds animated clips to the scrolling credits of StaffRollMain. In setting the templates are
 * created and the clips queued in two lists; lateUpdate then starts those that are due, by time
 * during the intro and by the distance the names have risen afterwards. A started clip leaves its
 * list, so it runs once.
 */
namespace Quorel.Features.Story.Staffroll;

/// <summary>Credits with animated guests, who come together with their names.</summary>
public sealed class StaffRollAnimationMain : StaffRollMain
{
    [Authored]
    public sealed class AnimationScrollData : ScrollData
    {
        /// <summary>
        /// Keyed by template number, by which the clips refer to their animator.
        /// </summary>
        public readonly Dictionary<int, StaffRollAnimationScript> anims = [];
        public readonly List<StaffRollAnimationData> assets = [];
        public readonly List<StaffRollIntroData> intros = [];
    }

    [Authored] AnimationScrollData m_data = null!;

    protected override ScrollData Data => m_data;

    protected override void setting(StaffRollDataAsset asset)
    {
        base.setting(asset);
        m_data.assets.AddRange(asset.animationList);
        m_data.intros.AddRange(asset.introList);
        // A row whose target or script isn't found is skipped. If a number occurs twice, the later
        // script replaces the earlier one.
        foreach (var row in asset.templateList)
            if (Object.FindChild(row.targetPath) is { } target
                && AppUIManager.CreateInstance(row.resourcePath, target, AppSceneStaffRoll.TagName)
                    .FindFirst<StaffRollAnimationScript>() is { } script)
                m_data.anims[row.templateNo] = script;
    }

    protected override void lateUpdate()
    {
        if (TotalTime < IntroTime)
        {
            // By time, as the names aren't yet rising; the return holds back the clips that go by
            // distance.
            PlayAll(m_data.intros, intro => intro.startTime <= TotalTime);
            return;
        }
        // The lower limit prevents a division by zero when the music is no longer than the intro.
        float namesDuration = Math.Max(MusicTime - IntroTime, 0.1f);
        float risenShare = (TotalTime - IntroTime) / namesDuration;
        // With an intro of 10 s, music of 110 s and 60 s passed, the share is 0.5. A rise of 4000
        // less an added 500 then gives 1500, and clips with a start pixel up to 1500 play.
        float risenDistance = risenShare * m_data.RiseOfNames - AddedRiseToMiddle;
        PlayAll(m_data.assets, animation => animation.startPixel <= risenDistance);
    }

    /// <summary>Plays all clips whose moment has come, and takes them out of their list.</summary>
    void PlayAll<T>(List<T> rows, Predicate<T> isDue) where T : StaffRollClip
    {
        while (rows.FindIndex(isDue) is var index and >= 0) Play(rows, index);
    }

    void Play<T>(List<T> rows, int index) where T : StaffRollClip
    {
        var row = rows[index];
        // Removed before the animator is looked up, so a clip without one is dropped as well and
        // the loop in PlayAll comes to an end.
        rows.RemoveAt(index);
        // animIdx counts from 1 and Get from 0.
        if (m_data.anims.GetValueOrDefault(row.templateNo)?.Get(row.animIdx - 1) is { } animator)
            AnimatorHelper.Get(animator).Play(row.clipName);
    }
}
