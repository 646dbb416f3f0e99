using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Program.Select.Request
{
    [Message] public partial class Main { public int program_id; }
}

namespace Comm.Core.Api.Program.Select.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
