namespace Quorel.Features.Event.Top;

/// <summary>The player's place, as the server has just told it.</summary>
public sealed class EventTopLabelRankingNum : CommonLabelObject
{
    public void Init() => SetLabel(SysString.CreateSeparatedStringOrhyphen(ApiCommManager.Instance!.DataStoreReader.MypageEventmypage?.body?.self_ranking ?? 0));
}
