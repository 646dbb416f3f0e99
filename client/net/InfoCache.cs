using System.Security.Cryptography;
using Comm.Core.Api;
using Low = Comm.Core.Api.Info.Low.Response;

namespace Quorel.Net;

/// <summary>
/// Keeps in a file the last answer of a call whose data rarely changes. The file is valid while its digest is in the
/// settings. The basic information says when the server has newer data.
/// </summary>
abstract class InfoCache(string file, string hashKey, string revisionKey, HashSet<Type> typesPackedAsMaps)
{
    /// <summary>The digest in the settings while the file is invalid: no real digest looks like this.</summary>
    const string NoHash = "0123456789ABCDEF";

    public static readonly InfoCache LowInfo =
        new InfoCache<Low.Main>("System/SaveData/info_low.dat", "hash_revision_low",
        "revison_low",
        [
            typeof(Low.Main), typeof(Low.Card.CardObject), typeof(Low.Card.Param.ParamObject),
            typeof(Low.Card.Param.LevelupExp.LevelupExpObject), typeof(Low.Card.Bloom.BloomObject),
            typeof(Low.Card.Specialtraining.SpecialtrainingObject), typeof(Low.Card.Sales.SalesObject),
            typeof(Low.Card.Selftraining.SelftrainingObject), typeof(Low.Card.Selftraining.Exp.ExpObject),
            typeof(Low.Card.Selftraining.Exp.ResultBonus.ResultBonusObject),
            typeof(Low.Card.Selftraining.SkillExp.SkillExpObject),
            typeof(Low.Card.Selftraining.SkillExp.ResultBonus.ResultBonusObject),
        ]);

    public static readonly InfoCache EventInfo = new InfoCache<Comm.Core.Api.Info.Event.Response.Main>(
        "System/SaveData/info_event.dat", "hash_revision_event", "revison_event",
        [typeof(Comm.Core.Api.Info.Event.Response.Main)]);

    /// <summary>
    /// The types of records whose values are written into the file together with their names. Of all others only the
    /// values are written, in a fixed order.
    /// </summary>
    protected HashSet<Type> TypesPackedAsMaps => typesPackedAsMaps;

    /// <summary>The revision of the data that the server sent last.</summary>
    public string Revision => AppSaveDataManager.GetString(revisionKey, "1");

    public static InfoCache? Of(enApiType call) => call switch
    {
        enApiType.InfoLow => LowInfo,
        enApiType.InfoEvent => EventInfo,
        _ => null,
    };

    public byte[] Pack(IMessage body) => Wire.Pack(body, typesPackedAsMaps);

    /// <summary>Writes an answer to the file. Its digest is only saved if the file is whole.</summary>
    public void Save(byte[] packed, int revision)
    {
        bool isWritten = new AppFileInfo(file).Write(packed);
        AppSaveDataManager.SetString(hashKey, isWritten ? Convert.ToHexStringLower(MD5.HashData(packed)) : NoHash);
        AppSaveDataManager.SetString(revisionKey, revision.ToString());
        AppSaveDataManager.Save();
    }

    /// <summary>Makes the kept answer invalid, so that the game asks the server again.</summary>
    public void Forget()
    {
        AppSaveDataManager.SetString(hashKey, NoHash);
        AppSaveDataManager.Save();
    }

    /// <summary>The kept answer, or null if there is no valid one.</summary>
    public Root? Read()
    {
        using var storedAnswer = new AppFileInfo(file).ReadMD5(out string? hash);
        if (storedAnswer == null || hash != AppSaveDataManager.GetString(hashKey, NoHash)) return null;
        try { return Unpack(storedAnswer.GetBuffer().AsMemory(0, (int)storedAnswer.Length)); }
        catch (WireException) { return null; }
    }

    protected abstract Root Unpack(ReadOnlyMemory<byte> packed);
}

sealed class InfoCache<TBody>(string file, string hashKey, string revisionKey, HashSet<Type> typesPackedAsMaps)
    : InfoCache(file, hashKey, revisionKey, typesPackedAsMaps) where TBody : class, IMessage, new()
{
    protected override Root Unpack(ReadOnlyMemory<byte> packed) => new Root<TBody>
    {
        status_code = (int)enStatusCode.OK, reason_phrase = "OK", body = Wire.Unpack<TBody>(packed, TypesPackedAsMaps)
    };
}
