namespace Quorel.Features.Outing;

/// <summary>Belts of cloth in the season's colours, which hide the stage until all figures are in place.</summary>
public sealed class OutingCtrlStartMask : Component
{
    public sealed class CtrlBelt : Component
    {
        [Authored] Sprite[] m_base = [], m_mark = [], m_second = [];
        [Authored] Sprite? m_logo;

        public void Show(StartMaskSingleData beltLook, string logo, Colour seasonColour)
        {
            foreach (var cloth in m_base)
            {
                cloth.Name = beltLook.spriteBase;
                cloth.Tint = seasonColour;
            }
            foreach (var mark in m_mark) mark.Name = beltLook.spriteMark;
            foreach (var secondMark in m_second) secondMark.Name = beltLook.spriteMark2;
            if (m_logo != null) m_logo.Name = logo;
        }
    }

    [Authored, Plays("On", "Logo", "Out")] Animator m_startMask = null!;
    [Authored] CtrlBelt[] m_ctrlBelt = [];
    [Authored] public Colour[] m_seasons = [];

    public void SetStartMask(StartMaskData? maskLook)
    {
        if (maskLook == null) return;
        int seasonIndex = Math.Clamp((int)maskLook.season, 1, m_seasons.Length) - 1;
        for (int i = 0; i < m_ctrlBelt.Length; i++)
        {
            int beltNumber = i + 1;
            var beltLook = int.IsOddInteger(beltNumber) ? maskLook.oddData : maskLook.evenData;
            m_ctrlBelt[i].Show(beltLook, maskLook.spriteLogo, m_seasons[seasonIndex]);
        }
    }

    /// <summary>
    /// Shows the outing's logo on the belts. Comes after the link skills, so that the player reads one thing at a time.
    /// </summary>
    public IEnumerator ShowLogo()
    {
        m_startMask.Restart("Logo");
        yield return Wait.Seconds(m_startMask.Length);
    }

    public IEnumerator Leave()
    {
        m_startMask.Restart("Out");
        yield return Wait.Seconds(m_startMask.Length);
        Object.Active = false;
    }
}
