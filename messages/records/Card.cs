/*
 * Defines what is sent and received when cards are trained, bloomed, sold or locked. Single cards
 * are named by long numbers, while the training materials also use an int card_id with a count,
 * and the two kinds cannot stand in for each other. Most answers here consist of an item record
 * that may be null; Lock, Selftraining and Sell add members of their own.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Card.Album.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Card.Bloom.Request
{
    [Message] public partial class Main { public long base_card_no, material_card_no; }
}

namespace Comm.Core.Api.Card.Bloom.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Card.Intimacy.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Card.Lock.Request
{
    [Message] public partial class Main { public long card_no; public int favorite_flag; }
}

namespace Comm.Core.Api.Card.Lock.Response
{
    [Message] public partial class Main { public string? hash; public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Card.Selftraining.Request
{
    [Message]
    public partial class Main
    {
        public long base_card_no;
        /// <summary>
        /// Materials come in two forms: plain card numbers here, and pairs of card_id and num in
        /// the next member. Either array may be null.
        /// </summary>
        public long[]? material_card_list;
        public MaterialCardMaterialList.MaterialCardMaterialListObject[]? material_card_material_list;
    }
}

namespace Comm.Core.Api.Card.Selftraining.Request.MaterialCardMaterialList
{
    [Message] public partial class MaterialCardMaterialListObject { public int card_id, num; }
}

namespace Comm.Core.Api.Card.Selftraining.Response
{
    [Message] public partial class Main { public int great_success_flag; public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Card.Sell.Request
{
    [Message] public partial class Main { public long[]? sell_card_list, sell_card_storage_list; }
}

namespace Comm.Core.Api.Card.Sell.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// The short name finds the User namespace below this Response before an outer one. Its
        /// card_storage_count may be null, unlike the one in the answer of Cardstorage.Move, so
        /// check both the record and the count.
        /// </summary>
        public User.UserObject? user;
        public string? hash; // of all cards in the waiting room
        public long[]? out_card_list; // cards sold out of the waiting room
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Card.Sell.Response.User
{
    [Message] public partial class UserObject { public int? card_storage_count; }
}

namespace Comm.Core.Api.Card.Specialtraining.Request
{
    [Message] public partial class Main { public long card_no; }
}

namespace Comm.Core.Api.Card.Specialtraining.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
