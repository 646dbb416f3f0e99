/*
 * Lets the player set an amount of cheers by adding fixed steps, taking all he owns, typing a
 * number or clearing it. All these ways end in SetPoints, which stores the amount, passes it to
 * the caller and updates the labels and buttons. Init has to run before anything else, since
 * SetPoints calls the two delegates stored there. A null amount means that nothing is entered.
 */
namespace Quorel.Features.Vote.Chara;

/// <summary>The dialog content with which the player chooses how many cheers to give.</summary>
public sealed class EventVoteInputPt : EventVoteChrMainBase
{
    public new const string Path = "Prefab/UI/Event/DialogContL_InputPt";
    const uint k_maxPt = 99_999_999;
    const int MaxDigits = 8;
    static readonly uint[] addPointList = [100, 500, 1000, 2000];

    [Authored] CommonButton[] m_btnPt = [];
    [Authored] CommonButton m_btnPtAll = null!, m_btnPtReset = null!;
    [Authored] Label m_inputPtLabel = null!, m_ptLabel = null!;
    [Authored] TouchArea m_field = null!;
    [Authored] SceneObject m_errLabel = null!;

    Action<bool> m_dialogInputPtEnableRight = null!;
    Action<uint?> m_setPoint = null!;
    UIDialogUIInput? m_dialogInput;
    uint? m_inputPt;

    public void Init(Action<bool> dialogInputPtEnableRight, Action<uint?> setPoint)
    {
        m_dialogInputPtEnableRight = dialogInputPtEnableRight;
        m_setPoint = setPoint;
        for (int i = 0; i < m_btnPt.Length; i++)
        {
            // Each button needs its own copy, because a delegate that captured i would see its
            // final value. The page may hold no more buttons than addPointList has entries.
            uint points = addPointList[i];
            m_btnPt[i].SetLabel($"+{points:#,0}");
            m_btnPt[i].SetDelegate(_ => addPoint(points));
        }
        m_btnPtAll.SetDelegate(_ => addAllPoint());
        m_btnPtReset.SetDelegate(_ => resetPoint());
        TouchEvents.Of(m_field).Click = _ => dialogInput();
        // This already calls setPoint with null, so the caller must be ready for it during Init.
        DisplayUpdate();
    }

    void addPoint(uint points) => SetPoints((m_inputPt ?? 0) + points);
    /// <summary>
    /// The cap is applied before the cast, so a larger balance is cut to 99,999,999 and does not
    /// wrap around.
    /// </summary>
    void addAllPoint() => SetPoints((uint)Math.Min(Data.HaveCheerPoint, k_maxPt));
    void resetPoint() => SetPoints(amount: null);

    void dialogInput()
    {
        m_dialogInput ??= UIDialogManager.CreateInput_oneLine_Integer(MaxDigits, onInput, App.UI.Fore, Tag);
        m_dialogInput.Title = FixedStringAppStringEvent.ID.Ev_UseYellPt.Text();
        m_dialogInput.In(m_inputPt?.ToString() ?? "");
    }

    public override void DisplayUpdate()
    {
        m_ptLabel.Text = $"{Data.HaveCheerPoint:#,0}";
        SetPoints(amount: null);
    }

    void onInput(string text)
    {
        // Empty text clears the amount, while text that is no uint leaves the earlier amount in
        // place.
        if (text == "") SetPoints(amount: null);
        else if (uint.TryParse(text, out uint points)) SetPoints(points);
    }

    void SetPoints(uint? amount)
    {
        m_inputPt = amount;
        m_setPoint(amount);
        // Computed as long so that it can go below zero: 300 owned and 500 entered give -200,
        // which shows the error label.
        long ownPoints = Data.HaveCheerPoint, remainingPoints = ownPoints - (amount ?? 0);
        m_inputPtLabel.Text = amount is { } enteredPoints ? $"{enteredPoints:#,0}" : Words.TapToEnter;
        m_errLabel.Active = remainingPoints < 0;
        for (int i = 0; i < m_btnPt.Length; i++)
        {
            // With 5,000 owned and 3,500 entered, 1,500 remain, so +1000 is enabled and +2000 is
            // not. The second test keeps the sum within k_maxPt.
            bool canAddPoints = addPointList[i] <= remainingPoints && (amount ?? 0) + addPointList[i] <= k_maxPt;
            if (canAddPoints) m_btnPt[i].Enable();
            else m_btnPt[i].Disable();
        }
        // A comparison with null is false, so the button is off both for no amount and for 0.
        m_dialogInputPtEnableRight(amount > 0 && remainingPoints >= 0); // the button that votes
    }
}
