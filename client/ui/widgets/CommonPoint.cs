namespace Quorel.Ui.Widgets;

/// <summary>
/// A total of points in large digits, and beside it the points that were just won, which are then added to the total.
/// </summary>
public sealed class CommonPoint : Component
{
    const float StartDelay = 0.5f, Duration = 1.5f;

    /// <summary>
    /// The colours of the won points: while they are added to the total, and when all have been added.
    /// </summary>
    public const int AddingColorIndex = 0, AddedColorIndex = 1;

    [Authored] public NumPt m_numPt = null!;
    [Authored] public NumPlusPt m_numPlusPt = null!;

    public bool IsPointEffect { get; private set; }

    /// <summary>A number in a row of digit sprites, of which the superfluous ones are hidden.</summary>
    [Authored]
    public class NumPt
    {
        const string Family = "Num01";

        public Table m_table = null!;

        /// <summary>The digits from the units up, and the commas from the thousands up.</summary>
        public Sprite[] m_numList = [], m_commaList = [];

        public void SetActive(bool enable) => m_table.Object.Active = enable;

        public void setPointSprite(long value)
        {
            Digits.Show(m_numList, value, Family);
            for (int i = 0; i < m_commaList.Length; i++)
            {
                const int digitsPerComma = 3;
                // A comma is seen when the digit before it is.
                int precedingDigit = digitsPerComma * (i + 1);
                m_commaList[i].Object.Active =
                    precedingDigit < m_numList.Length && m_numList[precedingDigit].Object.Active;
            }
            m_table.ArrangeSoon();
        }
    }

    [Authored]
    public sealed class NumPlusPt : NumPt
    {
        public WidgetColorContainerMaster m_colorContainer = null!;

        public void SetColorContainer(int index) => m_colorContainer.ApplyColorIndex = index;
    }

    public void SetNumPt(long addPoint, long point)
    {
        m_numPt.setPointSprite(point);
        m_numPlusPt.setPointSprite(addPoint);
        m_numPlusPt.SetActive(addPoint != 0);
    }

    public void SetColorContainer(int index) => m_numPlusPt.SetColorContainer(index);

    /// <summary>
    /// Shows at once the result of adding the won points to the total. When none could be added, the won points stay.
    /// </summary>
    public void SetPoint(long getPoint, long nowPoint, long afterPoint)
    {
        bool wasNothingAdded = nowPoint == afterPoint;
        SetNumPt(wasNothingAdded ? getPoint : 0, afterPoint);
        SetColorContainer(AddedColorIndex);
    }

    /// <summary>Adds the won points to the total little by little, as a routine.</summary>
    /// <param name="playSe">The sheet of the sound; null for a counter that runs beside another one, since both
    /// together would drown a voice.</param>
    /// <param name="repeatsSound">Starts the sound again every second frame; otherwise it sounds once and stops at the
    /// end.</param>
    public IEnumerator PointEffect(AppCueSheet? playSe, string cueName,
        bool repeatsSound, long getPoint, long nowPoint, long afterPoint)
    {
        IsPointEffect = true; // the points are being counted
        for (float waitedTime = 0; waitedTime < StartDelay; waitedTime += AppTime.deltaTime) yield return null;
        if (nowPoint != afterPoint)
        {
            SetColorContainer(AddingColorIndex);
            playSe?.playSe(cueName);
            float time = 0;
            for (int frame = 0; time < Duration; frame++)
            {
                if (frame > 0) yield return null;
                bool isSoundDue = repeatsSound && frame > 0 && frame % 2 == 0;
                if (isSoundDue) playSe?.playSe(cueName);
                time = Math.Min(time + AppTime.deltaTime, Duration);
                long movedPoints = time < Duration ? (long)(getPoint * (double)time / Duration) : getPoint;
                SetNumPt(getPoint - movedPoints, nowPoint + movedPoints);
            }
            if (!repeatsSound) playSe?.forceStop(cueName);
        }
        SetColorContainer(AddedColorIndex);
        IsPointEffect = false; // the points have been counted
    }
}
