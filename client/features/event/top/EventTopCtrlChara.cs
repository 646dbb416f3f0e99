using Quorel.Features.Lesson;

namespace Quorel.Features.Event.Top;

/// <summary>Somebody who stands on the page and speaks when tapped. Another tap cuts the line short and brings the next.</summary>
public abstract class EventTopCtrlChara : CommonAnimatorObject
{
    /// <summary>The words stay as long as one needs to read them.</summary>
    const float Least = 2, EachLetter = 0.06f;

    [Authored] EventTopImgChr m_imgChr = null!;
    [Authored] SceneObject m_balloon = null!;
    [Authored] Label m_labelText = null!, m_speaker = null!;
    [Authored] Sprite m_plate = null!;

    AppCueSheet? m_cueSheet;
    double m_until;

    protected void Stand(int card_id)
    {
        StopVoice();
        int chara = SysMaster.GetCardObject(card_id)?.chara_id ?? 0;
        m_imgChr.Init(card_id);
        m_speaker.Text = SysString.GetCharaFirstName(chara);
        if (LessonMainDataAsset.PlateOf(chara, AppSceneEventTop.TagName) is { } colour) m_plate.Tint = colour;
    }

    /// <param name="sheet">Silent when it isn't on the device.</param>
    public void Say(string sheet, string path, string cue, string words)
    {
        StopVoice();
        if (words == "") return;
        m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(sheet, false, path);
        m_cueSheet?.playVoice(cue);
        m_balloon.Active = true;
        m_labelText.Text = words;
        m_labelText.Object.GetOrAdd<LetterShow>().Play();
        m_until = Time.Now + Least + words.Length * EachLetter;
    }

    public void StopVoice()
    {
        m_cueSheet?.stop();
        m_balloon.Active = false;
    }

    protected override void Tick(float step)
    {
        base.Tick(step);
        if (m_balloon.Active && Time.Now > m_until) m_balloon.Active = false;
    }
}
