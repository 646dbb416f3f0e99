using Comm.Core.Api.GenericObjects.Master;
using System.Globalization;

namespace Quorel.Features.Voices;

/// <summary>A line that the exchange has to give, and what it is to the player.</summary>
public sealed record VoiceData(MVoiceObject Row, MVoicePackageObject Package)
{
    /// <summary>The exchange keeps voices on its third shelf.</summary>
    const int VoiceShelf = 3;

    public int Id => Row.voice_id;
    public Sys.MypageVoiceType Type => (Sys.MypageVoiceType)Package.voice_type;
    public DateTime Opened { get; } = DateTime.TryParse(Row.op_date, CultureInfo.InvariantCulture, out var date) ? date : DateTime.MinValue;

    /// <summary>Of the game, from 1.</summary>
    public int Year => Opened == DateTime.MinValue ? 1 : Sys.GetYearCount(Opened);

    public bool IsOwned => SysUser.GetVoiceObject(Id) != null;
    public bool IsNew => SysUser.GetVoiceObject(Id) is { new_flag: > 0 };
    public SysSound.CueSheetInfo Sheet => SysSound.GetMyPageVoice(Year, Row.chara_id, Type);

    /// <summary>Every line that can be exchanged, once each. What people say on any day isn't listed.</summary>
    public static ILookup<int, VoiceData> ByPerson() => (SysMaster.Instance.m_exchange ?? []).Where(static row => row.exchange_category == VoiceShelf)
        .SelectMany(static row => row.to?.item_event_info ?? []).Where(static gift =>
            gift is { type: (int)Sys.ItemType.VoiceSet, option_id: not null }).Select(static gift => gift!.option_id!.Value).Distinct()
        .SelectMany(static package => SysMaster.GetVoiceObjectList(package) ?? []).Select(static row =>
            new VoiceData(row, SysMaster.GetVoicePackageObject(row.voice_package_id)!))
        .Where(static voice => voice.Type != Sys.MypageVoiceType.General).OrderBy(static voice => voice.Year).ThenBy(static voice =>
            voice.Type).ThenBy(static voice => voice.Opened)
        .ThenBy(static voice => voice.Id).ToLookup(static voice => voice.Row.chara_id);
}
