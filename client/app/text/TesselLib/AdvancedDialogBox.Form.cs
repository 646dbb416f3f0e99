namespace TesselLib;

// The frame, the buttons and the decoration, built out of the kind's list when the box begins.
public sealed partial class AdvancedDialogBox
{
    protected override bool SetForm()
    {
        if ((uint)m_dialogBoxSettingParam.DialogBoxTypeIndex >= DialogBoxKindAry.Length) return false;
        var kind = DialogBoxKindAry[m_dialogBoxSettingParam.DialogBoxTypeIndex];
        (BaseSprite.Atlas, BaseSprite.Name) = (kind.BaseSpriteAtlas, kind.BaseSpriteName);
        (BaseSprite.Width, BaseSprite.Height) = (kind.BaseSpriteSize.Width, kind.BaseSpriteSize.Height);
        if ((uint)m_dialogBoxSettingParam.ScrollViewIndex < kind.ScrollViewParams.Length)
            SetWindow(kind.ScrollViewParams[m_dialogBoxSettingParam.ScrollViewIndex]);
        TitleParent.Position = kind.TitleElementPos;
        foreach (var button in kind.Buttons) MakeButton(button);
        foreach (var decoration in kind.Decorations) MakeSprite(decoration, DecorationParent, decoration.Name);
        BodyParent.Position = Vector3.Zero;
        SetButtonEvent();
        foreach (var button in BtnParent.Children)
            if (m_dicBtnAction?.GetValueOrDefault(button.Name) is { } action)
                button.Get<ButtonAction>()?.SetClickEvent(action);
        return true;
    }

    void SetWindow(DialogBoxType.ScrollViewParam window)
    {
        if (BodyParent.Get<Panel>() is { } panel)
            (panel.ClipArea, panel.ClipOffset, panel.ClipSoftness) = (window.ViewRect, window.Offset, window.Softness);
        if (ScrollBar == null) return;
        ScrollBar.Object.Position = window.ScrollBarPos;
        foreach (var part in ScrollBar.Object.Children)
        {
            if (part.Get<Sprite>() is not { } sprite) continue;
            (sprite.Atlas, sprite.Name) = (window.Atlas,
                part.Name == "ForeGround" ? window.ForeSpriteName : window.BackSpriteName);
            (sprite.Width, sprite.Height) = (window.ScrollBarSize.Width, window.ScrollBarSize.Height);
        }
    }

    void MakeButton(DialogBoxType.Button button)
    {
        if (MakeSprite(button, BtnParent, button.Name) is not { } made) return;
        made.Add<TouchArea>().FitsWidget = true;
        made.Add<PressMotion>().Face = made;
        made.Add<ButtonAction>();
        made.Active = m_dialogBoxSettingParam.ShowBtnsName?.Contains(button.Name) ?? false;
        if (button.TagInfo is { } tag && MakeSprite(tag, made, button.Name + "ボタンのタグ") is { } tagObject)
        {
            tagObject.Name = "Tag";
            tagObject.Get<Sprite>()!.Depth = button.Depth + 1;
        }
    }

    /// <summary>Makes a sprite of the box, or returns null when the atlas lacks it.</summary>
    static SceneObject? MakeSprite(DialogBoxType.Decoration look, SceneObject parent, string logName)
    {
        if (look.Atlas?.Find(look.SpriteName) == null)
        {
            Sys.LogError($"{look.SpriteName} という名前のスプライトは存在しません！({logName})");
            return null;
        }
        var made = new SceneObject(look.Name, parent) { Position = look.Position };
        var sprite = made.Add<Sprite>();
        (sprite.Atlas, sprite.Name, sprite.Kind, sprite.Mirrored, sprite.Tint) =
            (look.Atlas, look.SpriteName, look.SpriteType, look.SpriteFlip, look.SpriteColor);
        (sprite.Depth, sprite.Width, sprite.Height) = (look.Depth, look.WidgetSize.Width, look.WidgetSize.Height);
        return made;
    }
}
