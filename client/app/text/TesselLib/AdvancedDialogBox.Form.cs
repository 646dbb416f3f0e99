/*
 * Builds the look of a box from the entry of DialogBoxKindAry that its parameters choose. The base
 * class calls SetForm once while the dialog begins, before it puts in a waiting body and raises
 * the panels. SetForm sets the frame and the scroll window, then makes buttons and decorations
 * through MakeSprite, and connects the click actions last, because it finds the buttons by name
 * among the children of BtnParent.
 */
namespace TesselLib;

// The frame, the buttons and the decoration, built out of the kind's list when the box begins.
public sealed partial class AdvancedDialogBox
{
    protected override bool SetForm()
    {
        // The cast turns a negative index into a huge number, -1 into 4294967295, so one
        // comparison rejects both ends.
        if ((uint)m_dialogBoxSettingParam.DialogBoxTypeIndex >= DialogBoxKindAry.Length) return false;
        var boxKind = DialogBoxKindAry[m_dialogBoxSettingParam.DialogBoxTypeIndex];
        (BaseSprite.Atlas, BaseSprite.Name) = (boxKind.BaseSpriteAtlas, boxKind.BaseSpriteName);
        (BaseSprite.Width, BaseSprite.Height) = (boxKind.BaseSpriteSize.Width, boxKind.BaseSpriteSize.Height);
        // Unlike the box type, an index out of range is no failure here: the window keeps its
        // present form and the box still opens.
        if ((uint)m_dialogBoxSettingParam.ScrollViewIndex < boxKind.ScrollViewParams.Length)
            SetWindow(boxKind.ScrollViewParams[m_dialogBoxSettingParam.ScrollViewIndex]);
        TitleParent.Position = boxKind.TitleElementPos;
        foreach (var button in boxKind.Buttons) MakeButton(button);
        foreach (var decoration in boxKind.Decorations) MakeSprite(decoration, DecorationParent, decoration.Name);
        BodyParent.Position = Vector3.Zero;
        SetButtonEvent();
        // Runs after MakeButton, which adds the ButtonAction. A button whose name has no entry in
        // m_dicBtnAction is left as it is.
        foreach (var button in BtnParent.Children)
            if (m_dicBtnAction?.GetValueOrDefault(button.Name) is { } action)
                button.Get<ButtonAction>()?.SetClickEvent(action);
        return true;
    }

    void SetWindow(DialogBoxType.ScrollViewParam window)
    {
        if (BodyParent.Get<Panel>() is { } panel)
        {
            panel.ClipArea = window.ViewRect;
            panel.ClipOffset = window.Offset;
            panel.ClipSoftness = window.Softness;
        }
        // A box without a scroll bar still gets the clipping above.
        if (ScrollBar == null) return;
        ScrollBar.Object.Position = window.ScrollBarPos;
        foreach (var part in ScrollBar.Object.Children)
        {
            if (part.Get<Sprite>() is not { } sprite) continue;
            sprite.Atlas = window.Atlas;
            // The name "ForeGround" alone marks the moving part; a sprite with another name gets
            // the back image.
            sprite.Name = part.Name == "ForeGround" ? window.ForeSpriteName : window.BackSpriteName;
            (sprite.Width, sprite.Height) = (window.ScrollBarSize.Width, window.ScrollBarSize.Height);
        }
    }

    void MakeButton(DialogBoxType.Button button)
    {
        if (MakeSprite(button, BtnParent, button.Name) is not { } buttonObject) return;
        buttonObject.Add<TouchArea>().FitsWidget = true;
        buttonObject.Add<PressMotion>().Face = buttonObject;
        buttonObject.Add<ButtonAction>();
        // Buttons start hidden unless ShowBtnsName lists them; without a list, all of them stay
        // hidden.
        buttonObject.Active = m_dialogBoxSettingParam.ShowBtnsName?.Contains(button.Name) ?? false;
        if (button.TagInfo is { } spriteInfo
            && MakeSprite(spriteInfo, buttonObject, button.Name + "ボタンのタグ") is { } spriteOnButton)
        {
            spriteOnButton.Name = "Tag";
            // Replaces the depth from the tag's own entry, so that the tag lies just in front of
            // its button.
            spriteOnButton.Get<Sprite>()!.Depth = button.Depth + 1;
        }
    }

    /// <summary>Makes a sprite of the box, or returns null when the atlas lacks it.</summary>
    static SceneObject? MakeSprite(DialogBoxType.Decoration look, SceneObject parent, string logName)
    {
        // A missing atlas is treated like a missing sprite: the error is logged, the part is left
        // out and the rest of the box is still built.
        if (look.Atlas?.Find(look.SpriteName) == null)
        {
            Sys.LogError($"{look.SpriteName} という名前のスプライトは存在しません！({logName})"); // no such sprite
            return null;
        }
        var spriteObject = new SceneObject(look.Name, parent) { Position = look.Position };
        var sprite = spriteObject.Add<Sprite>();
        sprite.Atlas = look.Atlas;
        sprite.Name = look.SpriteName;
        sprite.Kind = look.SpriteType;
        sprite.Mirrored = look.SpriteFlip;
        sprite.Tint = look.SpriteColor;
        sprite.Depth = look.Depth;
        (sprite.Width, sprite.Height) = (look.WidgetSize.Width, look.WidgetSize.Height);
        return spriteObject;
    }
}
