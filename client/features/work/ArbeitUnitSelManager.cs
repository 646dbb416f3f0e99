namespace Quorel.Features.Work;

/// <summary>Tells the server which pair goes to work.</summary>
public sealed class ArbeitUnitSelManager : SingletonComponent<ArbeitUnitSelManager>
{
    public void ConnectArbeitStart(long[] selectedCardList, Action onSuccess) =>
        SysRequestWork.Deck(selectedCardList, SysRequest.OnSuccess(onSuccess));
}
