namespace Quorel.Features.Story.Staffroll;

/// <summary>Credits with animated guests, who come together with their names.</summary>
public sealed class StaffRollAnimationMain : StaffRollMain
{
    [Authored]
    public sealed class AnimationScrollData : ScrollData
    {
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
            for (int i = 0; i < m_data.intros.Count;)
                if (m_data.intros[i].startTime <= TotalTime) Play(m_data.intros, i); else i++;
            return;
        }
        float risenDistance = (TotalTime - IntroTime) / Math.Max(MusicTime - IntroTime, 0.1f) * m_data.GetWidgetLength()
            - MiddleDelay;
        for (int i = 0; i < m_data.assets.Count;)
            if (m_data.assets[i].startPixel <= risenDistance) Play(m_data.assets, i); else i++;
    }

    void Play<T>(List<T> rows, int index) where T : StaffRollClip
    {
        var row = rows[index];
        rows.RemoveAt(index);
        if (m_data.anims.GetValueOrDefault(row.templateNo)?.Get(row.animIdx - 1) is { } animator)
            AnimatorHelper.Get(animator).Play(row.clipName);
    }
}
