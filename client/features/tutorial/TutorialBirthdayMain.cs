namespace Quorel.Features.Tutorial;

/// <summary>Three wheels to choose a birthday. They offer only days that exist and years that have passed.</summary>
public sealed class TutorialBirthdayMain : Component
{
    public sealed record Birthday(int year, int month, int day);

    public const string PathItem = "Prefab/UI/Dialog/DialogContL_InputBirthday_Item";

    /// <summary>The distance between two numbers of a wheel, in units of the interface.</summary>
    public const int ScrollIntervalWidth = 43;
    const int MinYear = 1900, MaxMonth = 12, MaxDay = 31, DefaultYear = 1990, DefaultMonth = 2, DefaultDay = 2;

    [Authored] public Drumroll m_year = null!, m_month = null!, m_day = null!;

    UIDialogButton m_button = null!;
    bool m_touch;

    /// <summary>Whether the player has turned one of the wheels, and so chosen a date.</summary>
    bool HasTurnedWheel { get => m_touch; set => m_touch = value; }

    /// <summary>The date that the wheels show, also while they still turn.</summary>
    public Birthday GetBirthDay => new(m_year.Value, m_month.Value, Math.Min(m_day.Value, DaysInMonth));

    int DaysInMonth => DateTime.DaysInMonth(m_year.Value, m_month.Value);

    public void Setup(UIDialogButton button, Tag? tagName)
    {
        m_button = button;
        m_year.Setup(MinYear, AppUser.Date.Year - 1, DefaultYear, tagName, enableButton);
        m_month.Setup(min: 1, MaxMonth, DefaultMonth, tagName, enableButton);
        m_day.Setup(min: 1, MaxDay, DefaultDay, tagName, enableButton);
    }

    /// <summary>Shows a date that the player has chosen before.</summary>
    public void ShowDate(Birthday date)
    {
        m_year.Set(date.year);
        m_month.Set(date.month);
        m_day.Set(date.day);
        enableButton();
    }

    protected override void Tick(float step)
    {
        m_year.Turn(step);
        m_month.Turn(step);
        // A short month that only passes by must not change the day, so the other two wheels have to rest first.
        if (m_year.IsAtRest && m_month.IsAtRest) m_day.Max = DaysInMonth;
        m_day.Turn(step);
    }

    void enableButton()
    {
        if (HasTurnedWheel) return;
        HasTurnedWheel = true;
        m_button.EnableRight(true); // "OK"
    }

    /// <summary>A wheel of numbers. Fingers turn and push it, and it comes to rest on a number.</summary>
    [Authored]
    public sealed class Drumroll
    {
        const int MaxItemInstance = 4;

        /// <summary>
        /// How fast the wheel turns to the chosen number: the part of the remaining way that it goes in a second.
        /// </summary>
        const float PullSpeed = 12;

        /// <summary>The seconds for which a push goes on turning the wheel.</summary>
        const float SwingDuration = 0.25f;

        /// <summary>
        /// The distance from the chosen number at which the wheel stops turning there, where 1 is the distance from one
        /// number to the next.
        /// </summary>
        const float RestTolerance = 0.01f;

        /// <summary>The parent of the wheel's numbers.</summary>
        public SceneObject m_gridMain = null!;
        public TouchArea m_col = null!;

        readonly TutorialBirthdayItemMain[] m_items = new TutorialBirthdayItemMain[MaxItemInstance];
        readonly int[] m_numbers = new int[MaxItemInstance];

        /// <summary>The number in front, with 1.5 for between 1 and 2, and the one to which the wheel turns.</summary>
        float m_number, m_targetNumber;

        /// <summary>
        /// By how many numbers the finger has turned the wheel since the last frame, and by how many it turns the wheel
        /// in a second.
        /// </summary>
        float m_fingerDistance, m_fingerSpeed;
        int m_minNumber;
        bool m_isPressed;

        public int Max
        {
            get;
            set
            {
                if (value == field) return;
                field = value;
                ArrangeNumbers();
            }
        }
        public int Value
        {
            get
            {
                float chosenNumber = m_isPressed ? m_number : m_targetNumber;
                return Math.Clamp((int)MathF.Round(chosenNumber), m_minNumber, Max);
            }
        }
        public bool IsAtRest => !m_isPressed && m_number == m_targetNumber;

        public void Setup(int min, int max, int startValue, Tag? tagName, Action onTouch)
        {
            m_minNumber = min;
            m_number = m_targetNumber = startValue;
            for (int i = 0; i < MaxItemInstance; i++)
            {
                var itemObject = AppUIManager.CreateInstance(PathItem, m_gridMain, tagName);
                itemObject.Name = $"Item{i:000}";
                m_items[i] = itemObject.Get<TutorialBirthdayItemMain>()!;
            }
            var touch = TouchEvents.Of(m_col);
            touch.Press += (_, isDown) =>
            {
                m_isPressed = isDown;
                if (isDown)
                {
                    m_fingerSpeed = m_fingerDistance = 0;
                    onTouch();
                }
                else m_targetNumber = m_number + m_fingerSpeed * SwingDuration;
            };
            touch.Drag += (_, distance) =>
                m_fingerDistance += distance.Y * Canvas.Current.UnitsPerPixel(m_gridMain) / ScrollIntervalWidth;
            touch.Scroll += (_, distance) =>
            {
                int nextNumber = Value - Math.Sign(distance);
                m_targetNumber = Math.Clamp(nextNumber, m_minNumber, Max);
                onTouch();
            };
            Max = max;
        }

        /// <summary>Turns the wheel to a number at once.</summary>
        public void Set(int value)
        {
            m_number = m_targetNumber = value;
            m_fingerDistance = m_fingerSpeed = 0;
            ArrangeNumbers();
        }

        public void Turn(float step)
        {
            if (m_isPressed)
            {
                const float maxOvershoot = 0.5f;
                m_number = Math.Clamp(m_number + m_fingerDistance, m_minNumber - maxOvershoot, Max + maxOvershoot);
                const float smoothing = 0.5f;
                if (step > 0) m_fingerSpeed += (m_fingerDistance / step - m_fingerSpeed) * smoothing;
                m_fingerDistance = 0;
            }
            else
            {
                m_targetNumber = Value;
                if (m_number == m_targetNumber) return;
                m_number += (m_targetNumber - m_number) * Math.Min(1, PullSpeed * step);
                if (MathF.Abs(m_targetNumber - m_number) < RestTolerance) m_number = m_targetNumber;
            }
            ArrangeNumbers();
        }

        /// <summary>
        /// Places the wheel's four labels. A label that leaves at one end is used again at the other.
        /// </summary>
        void ArrangeNumbers()
        {
            int firstNumber = (int)MathF.Floor(m_number) - 1;
            for (int number = firstNumber; number < firstNumber + MaxItemInstance; number++)
            {
                int itemIndex = (number + MaxItemInstance) % MaxItemInstance;
                var numberItem = m_items[itemIndex];
                numberItem.Object.Active = number >= m_minNumber && number <= Max;
                numberItem.Object.Position = new(0, (m_number - number) * ScrollIntervalWidth, 0);
                if (m_numbers[itemIndex] == number) continue;
                m_numbers[itemIndex] = number;
                numberItem.Label = number.ToString(CultureInfo.InvariantCulture);
            }
        }
    }
}

/// <summary>A number on a wheel.</summary>
public sealed class TutorialBirthdayItemMain : Component
{
    [Authored] Label m_label = null!;

    public string Label
    {
        get => m_label.Text;
        set => m_label.Text = value;
    }
}
