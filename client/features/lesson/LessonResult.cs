using System.Collections;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Data;
using Quorel.Platform;
using Quorel.Text;

namespace Quorel.Features.Lesson;

/// <summary>A flag for one of the five: level and closeness, before and after.</summary>
public sealed class LessonBelt : Component
{
    [Authored] Sprite m_base = null!, m_levelGauge = null!, m_closeGauge = null!;
    [Authored] Picture m_imgChr = null!;
    [Authored] Label m_name = null!, m_level = null!, m_exp = null!, m_closeness = null!, m_gain = null!;
    [Authored] SceneObject m_levelUp = null!;

    LessonChr m_who = null!;
    Action? m_grown;
    int m_level1, m_close0, m_close1, m_closeMax;
    uint m_exp1;

    /// <param name="grown">Told when a new level is reached.</param>
    public void Init(LessonChr who, string tagName, Action grown)
    {
        (m_who, m_grown) = (who, grown);
        var team = (Sys.TeamType)(SysMaster.GetCharaObject(who.charaID)?.team_type ?? 1);
        int season = Sys.IsSummer(team) ? 2 : Sys.IsAutumn(team) ? 3 : Sys.IsWinter(team) ? 4 : 1;
        m_base.Name = $"Che_Belt_{season}";
        m_imgChr.Texture = AppResourceManager.Load<Texture>(who.picture, tagName);
        m_name.Text = who.chrName;
        m_levelUp.Active = false;
        var card = SysUser.GetCardObject(who.cardNo);
        (m_level1, m_exp1) = (card?.card_level ?? who.chrLevel, card?.card_exp ?? who.chrExp);
        (m_close0, m_close1, m_closeMax) = (who.crosenessValue, SysUser.GetIntimacy(who.cardID), SysMaster.GetIntimacyMax_01(who.cardID));
        m_exp.Text = $"+{m_exp1 - who.chrExp}";
        m_gain.Text = $"+{m_close1 - m_close0}";
        Show(0);
    }

    /// <param name="part">How much of the gain has been counted.</param>
    public void Show(float part)
    {
        uint exp = m_who.chrExp + (uint)((m_exp1 - m_who.chrExp) * part);
        int level = m_who.chrLevel;
        while (level < m_level1 && exp >= SysMaster.GetLevelTotalExp(level + 1, m_who.cardID)) level++;
        uint from = SysMaster.GetLevelTotalExp(level, m_who.cardID), to = SysMaster.GetLevelTotalExp(level + 1, m_who.cardID);
        m_levelGauge.Filled = to <= from ? 1 : Math.Clamp((exp - from) / (float)(to - from), 0, 1);
        m_level.Text = $"Lv {level}";
        if (level > m_who.chrLevel && !m_levelUp.Active)
        {
            m_levelUp.Active = true;
            m_grown?.Invoke();
        }
        int close = m_close0 + (int)((m_close1 - m_close0) * part);
        m_closeness.Text = close.ToString();
        m_closeGauge.Filled = m_closeMax == 0 ? 0 : Math.Min(1, close / (float)m_closeMax);
    }
}

/// <summary>A thing that was found, and how many.</summary>
public sealed class LessonFind : Component
{
    [Authored] public Picture ImgDrop = null!;
    [Authored] public Label LabelNum = null!;

    /// <summary>Shows each thing once, with how many there are.</summary>
    public static void Fill(LessonFind[] places, ItemEventInfoObject[] found, string tagName)
    {
        var sums = found.GroupBy(static item => (item.type, item.option_id)).ToList();
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Object.Active = i < sums.Count;
            if (i >= sums.Count) continue;
            places[i].ImgDrop.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(sums[i].Key.type, sums[i].Key.option_id), tagName);
            places[i].LabelNum.Text = $"×{sums[i].Sum(static item => item.num)}";
        }
    }
}

/// <summary>What a lesson has brought: first to the cast, then to the player.</summary>
public sealed class LessonResult : Component
{
    const float Counting = 1.2f;

    [Authored, Plays("In", "Out")] Animator m_ctrlChrBeltSetAnimation = null!, m_ctrlInfoBeltSetAnimation = null!;
    [Authored] LessonBelt[] m_ctrlCheBelt = [];
    [Authored] LessonFind[] m_drop = [];
    [Authored] Label m_title = null!, m_closeBefore = null!, m_closeAfter = null!;
    [Authored] Sprite[] m_lamp = [], m_mission = [];
    [Authored] Label[] m_missionName = [];
    [Authored] TouchArea m_tapArea = null!;
    [Authored] SceneObject m_tapHint = null!;

    bool m_tapped;

    static void PlaySe(int number) => AppCueSheetManager.Instance?.getCueSheet(SysSound.GetLessonSe().cueSheetName)?.playSe($"se_Lesson{number:00}");

    protected override void Made() => TouchEvents.Of(m_tapArea).Click = _ => m_tapped = true;

    public IEnumerator UntilTap()
    {
        m_tapped = false;
        m_tapHint.Active = true;
        while (!m_tapped) yield return null;
        m_tapHint.Active = m_tapped = false;
    }

    /// <summary>Counts what each has gained; a tap shows the end at once.</summary>
    public IEnumerator ShowCast(List<LessonChr> cast, string tagName)
    {
        m_tapHint.Active = m_tapped = false;
        m_ctrlInfoBeltSetAnimation.Object.Active = false;
        // The lead stands in the middle.
        int[] places = [2, 1, 3, 0, 4];
        for (int i = 0; i < m_ctrlCheBelt.Length; i++)
        {
            m_ctrlCheBelt[places[i]].Object.Active = i < cast.Count;
            if (i < cast.Count) m_ctrlCheBelt[places[i]].Init(cast[i], tagName, static () => PlaySe(3));
        }
        PlaySe(6);
        m_ctrlChrBeltSetAnimation.Restart("In");
        yield return Wait.Seconds(0.5f);
        for (float at = 0; at < Counting && !m_tapped; at += Time.Step)
        {
            Count(at / Counting);
            yield return null;
        }
        Count(1);

        void Count(float part)
        {
            foreach (var belt in m_ctrlCheBelt) if (belt.Object.Active) belt.Show(part);
        }
    }

    public IEnumerator ShowFinds(int program, int lesson, int before, int after, ItemEventInfoObject[] found)
    {
        m_title.Text = SysString.GetD_Lesson(SysMaster.GetProgramLessonObject(program, lesson)?.lesson_name_id ?? 0) ?? "";
        (m_closeBefore.Text, m_closeAfter.Text) = ($"{before}%", $"{after}%");
        for (int i = 0; i < m_lamp.Length; i++) m_lamp[i].Name = after >= (i == 0 ? 30 : i == 1 ? 60 : 100) ? "Lamp_Master_1" : "Lamp_Master_0";
        var done = SysUser.GetProgramLessonObject(program, lesson);
        int[] flags = [done?.mission1_clear_flag ?? 0, done?.mission2_clear_flag ?? 0, done?.mission3_clear_flag ?? 0];
        for (int i = 0; i < m_mission.Length; i++)
        {
            m_mission[i].Name = flags[i] == 1 ? "Lamp_Mission_1" : "Lamp_Mission_0";
            m_missionName[i].Text = LessonDialogMissionInfo.Of(program, lesson, i + 1).Title;
        }
        LessonFind.Fill(m_drop, found, AppSceneLesson.TagName);
        m_ctrlChrBeltSetAnimation.Play("Out");
        yield return Wait.Seconds(0.2f);
        m_ctrlInfoBeltSetAnimation.Object.Active = true;
        m_ctrlInfoBeltSetAnimation.Restart("In");
        PlaySe(6);
        yield return Wait.Seconds(0.3f);
    }
}
