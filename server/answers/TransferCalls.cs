/*
 * Lets a client find a player by public id and transfer code, bring that player to its own
 * account, and set or clear the account link flag. The check and the take-over both rely on
 * FindByTransferCode, which hands out the player or the status to refuse with, and counts failures
 * per account on the server. The check shows the player's name, rank and diamonds, while the
 * take-over also moves the player and puts it into the visit. Linking and unlinking change
 * open_id_state, and the first link brings a reward.
 */
using System.Security.Cryptography;
using System.Text;

namespace Quorel.Server.Answers;

/// <summary>Answers the calls that take a player from one device or account to another.</summary>
static class TransferCalls
{
    /// <summary>The values of <c>open_id_state</c>: whether the player is linked to an account elsewhere.</summary>
    const int AccountLinked = 2, NoAccountLinked = 0;

    /// <summary>
    /// Failures count towards this, not successes, and the check and the take-over share the count.
    /// After 10 failures even the right code gets TimeOver.
    /// </summary>
    const int MaxTriesPerHour = 10;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.TransferChange, RenewTransferCode);
        // The pattern "is var status" matches whatever comes back and just names it, so the choice
        // rests on whether a player was found.
        calls.Handle(Calls.TransferCheck,
            (visit, request) => FindByTransferCode(visit, request.public_id, request.transfer_code, out var player)
                is var status
                && player is null
                ? status
                : new Api.Transfer.Check.Response.Main
                {
                    transfer_data = new()
                    {
                        player_name = player.User.player_name, player_rank = player.Status.player_rank,
                        diamond = player.Status.diamond_free + player.Status.diamond_purchase
                    }
                }, needsNoPlayer: true);
        // Open without a player, because the calling account may have none until the move is done.
        calls.Handle(Calls.TransferRegister, TakeOverPlayer, needsNoPlayer: true);
        calls.Handle(Calls.TransferSnschange, LinkAccount);
        calls.Handle(Calls.TransferSnscancel, UnlinkAccount);
        // The page for a sign-in with another service doesn't exist here, so it never brings a player over.
        calls.Handle(Calls.TransferSnsregister, _ => new Api.Transfer.Snsregister.Response.Main(), needsNoPlayer: true);
    }

    /// <summary>Notes that the player has looked at the transfer code, or replaces it by a new one.</summary>
    static Answer<Api.Transfer.Change.Response.Main> RenewTransferCode(Visit visit,
        Api.Transfer.Change.Request.Main request)
    {
        // With the flag at 1 the code stays as it is. Any other value, 0 included, replaces it,
        // and the code noted down before stops working.
        if (request.task_rookie_flag == 1) visit.CountDeed(Deed.TransferCode);
        else visit.User.transfer_code = Codes.CreateTransferCode();
        return new Api.Transfer.Change.Response.Main();
    }

    static Answer<Api.Transfer.Register.Response.Main> TakeOverPlayer(Visit visit,
        Api.Transfer.Register.Request.Main request)
    {
        var status = FindByTransferCode(visit, request.public_id, request.transfer_code, out var player);
        if (player is null) return status;
        // The code is used up by the move, so the same code can't bring the player over again.
        player.User.transfer_code = Codes.CreateTransferCode();
        visit.Store.MoveToAccount(player, visit.Account);
        // CallEndpoint saves the player that the visit holds after the call, and keeps the answer
        // for repeats under it.
        visit.Player = player;
        return new Api.Transfer.Register.Response.Main
        {
            transfer_data = new()
            {
                player_name = player.User.player_name, player_rank = player.Status.player_rank,
                diamond = player.Status.diamond_free + player.Status.diamond_purchase
            },
        };
    }

    /// <summary>Finds the player by a transfer code. After some wrong codes an account has to wait.</summary>
    static enStatusCode FindByTransferCode(Visit visit, uint publicId, string? code, out Player? player)
    {
        // Stays null on each refusal. Both callers test the player and not the status.
        player = null;
        if (visit.Account == "") return enStatusCode.Forbidden;
        var failedTries = visit.Server.FailedTransferTries;
        if (failedTries.FailureCount(visit.Account, visit.Now) >= MaxTriesPerHour) return enStatusCode.TimeOver;
        var foundPlayer = visit.Store.FindByPublicId(publicId);
        // The comparison takes the same time wherever two codes of equal length differ. The typed
        // code is trimmed and put in capitals first, so " ab12 " counts as "AB12".
        bool isRightCode = CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(foundPlayer?.User.transfer_code ?? "-"),
            Encoding.UTF8.GetBytes(code?.Trim().ToUpperInvariant() ?? ""));
        if (foundPlayer is null || !isRightCode)
        {
            // An unknown id and a wrong code are counted and answered alike, so the answer doesn't
            // tell which of them was wrong.
            failedTries.AddFailure(visit.Account, visit.Now);
            return enStatusCode.BadRequest;
        }
        player = foundPlayer;
        return enStatusCode.OK;
    }

    static Answer<Api.Transfer.Snschange.Response.Main> LinkAccount(Visit visit)
    {
        if (visit.User.open_id_state == AccountLinked) return enStatusCode.AlreadyFlagged;
        // Has to be read before CountDeed raises the count. Unlinking leaves the count alone, so
        // linking, unlinking and linking again gives the reward once.
        bool isFirstLink = visit.TimesDone(Deed.AccountLinked) == 0;
        visit.User.open_id_state = AccountLinked;
        visit.CountDeed(Deed.AccountLinked);
        return new Api.Transfer.Snschange.Response.Main
        {
            sns_transfer_first = isFirstLink
                ? visit.Give(visit.World.Reward(Occasion.AccountLinked),
                    visit.PresentText("account_linked"), asPresent: true)
                : null
        };
    }

    static Answer<Api.Transfer.Snscancel.Response.Main> UnlinkAccount(Visit visit)
    {
        if (visit.User.open_id_state == NoAccountLinked) return enStatusCode.AlreadyFlagged;
        visit.User.open_id_state = NoAccountLinked;
        return new Api.Transfer.Snscancel.Response.Main();
    }
}
