namespace Quorel.Features.Story;

/// <summary>Credits with guests, who come when their names do.</summary>
public sealed class StaffRollAnimationMain : StaffRollMain
{
    readonly Dictionary<int, StaffRollAnimationScript> m_anims = [];
    List<StaffRollAnimationData> m_assets = [];
    List<StaffRollIntroData> m_intros = [];

    protected override void Setting(StaffRollDataAsset data)
    {
        (m_assets, m_intros) = ([.. data.animationList], [.. data.introList]);
        foreach (var row in data.templateList)
            if (Object.Child(row.targetPath) is { } target && AppUIManager.CreateInstance(row.resourcePath, target, AppSceneStaffRoll.TagName).First<StaffRollAnimationScript>() is { } script)
                m_anims[row.templateNo] = script;
    }

    protected override void LateUpdate()
    {
        if (TotalTime < IntroTime)
        {
            while (m_intros.FindIndex(row => row.startTime <= TotalTime) is >= 0 and var i) Play(m_intros, i);
            return;
        }
        float progress = (TotalTime - IntroTime) / Math.Max(MusicTime - IntroTime, 0.1f) * Length;
        while (m_assets.FindIndex(row => row.startPixel <= progress) is >= 0 and var i) Play(m_assets, i);
    }

    void Play<T>(List<T> rows, int index) where T : StaffRollClip
    {
        var row = rows[index];
        rows.RemoveAt(index);
        if (m_anims.GetValueOrDefault(row.templateNo)?.Get(row.animIdx - 1) is { } animator) AnimatorHelper.Get(animator).Play(row.clipName);
    }
}
