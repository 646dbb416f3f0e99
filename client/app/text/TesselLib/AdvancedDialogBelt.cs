namespace TesselLib;

/// <summary>A dialog in the form of a strip with a short message, which closes by itself.</summary>
public sealed class AdvancedDialogBelt : AdvancedDialogBase
{
    [Authored]
    public sealed class DialogBeltType
    {
        /// <summary>The purpose of this kind of message strip, in the author's words.</summary>
        public string Brief = "";
        public int BaseSpriteWidth, BaseSpriteHeight;

        /// <summary>The part of the body that is seen.</summary>
        public Area PanelRect;
    }

    [Authored] public DialogBeltType[] DialogBeltKindAry = [];

    DialogBeltSettingParams m_dialogBeltSettingParam = new();
    double m_beginTime;
    bool m_isClosed;

    public AdvancedDialogBelt() => DialogType = enDialogType.Belt;

    protected override void OnAwake() => m_beginTime = AppTime.time;

    protected override void ReflectSettingParams(DialogBaseSettingParams settingParams)
    {
        base.ReflectSettingParams(settingParams);
        m_dialogBeltSettingParam = (DialogBeltSettingParams)settingParams;
    }

    protected override bool SetForm()
    {
        if ((uint)m_dialogBeltSettingParam.DialogBeltTypeIndex >= DialogBeltKindAry.Length) return false;
        var kind = DialogBeltKindAry[m_dialogBeltSettingParam.DialogBeltTypeIndex];
        (BaseSprite.Width, BaseSprite.Height) = (kind.BaseSpriteWidth, kind.BaseSpriteHeight);
        if (BodyParent.Get<Panel>() is { } panel) panel.ClipArea = kind.PanelRect;
        return true;
    }

    /// <summary>Closes the message strip after its time or a touch, but only while no dialog lies over it.</summary>
    protected override void OnUpdate()
    {
        if (m_isClosed || !IsTopmost) return;
        var settings = m_dialogBeltSettingParam;
        if (!(settings.IsAutoClose && AppTime.time - m_beginTime > settings.DisplayTime)
            && !(settings.IsTouchClose && InputAssist.IsTouchReleaseScreen()))
            return;
        Close();
        m_isClosed = true;
    }

    protected override void OnExecOnCloseAnimFinish() => m_dialogBeltSettingParam.ClosedEvent?.Invoke();
}
