using Comm.Core.Api.GenericObjects.User;
using Quorel.Net;

namespace Quorel.Data;

/// <summary>What the player has.</summary>
public static partial class SysUser
{
    public static UserObject Instance => ApiCommManager.Instance!.DataStoreReader.userData;
}
