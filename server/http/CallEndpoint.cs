/*
 * Turns an HTTP request into a packed answer, and serves payments by order number. The public
 * Answer reads path, caller and body, asks SignIns whether the account may play here, and hands
 * the bytes to the private Answer. That one runs the handler from the call table in a store
 * transaction, answers repeated requests from what was kept, and commits when the status is OK.
 * Refusals and exceptions become packed answers too, so the client finds the status in the
 * content. PaymentMode and LosesNextAnswer let the server fail on purpose.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Security.Cryptography;
using Comm.Core.Api;
using Quorel.Server.Answers;

namespace Quorel.Server.Http;

/// <summary>Answers calls, from bytes to bytes: one at a time, each carried out as a whole or not at all.</summary>
sealed class CallEndpoint(GameServer server, PlayerStore store)
{
    const string Json = "application/x-json", MessagePack = "application/x-msgpack";
    const int MinCompressedBytes = 1024;

    /// <summary>
    /// Shared by all endpoints, so handlers must take what belongs to a call from the visit and
    /// keep nothing themselves.
    /// </summary>
    static readonly CallTable s_calls = ServedCalls.All();

    readonly SignIns m_signIns = new();

    public async Task Answer(HttpContext context)
    {
        var (request, response) = (context.Request, context.Response);
        var extension = Path.GetExtension(request.Path.Value!);
        // "/a/b.json" becomes "a/b", the form in which the table is searched. A path without an
        // extension stays whole and is refused below.
        var path = request.Path.Value!.TrimStart('/')[..^extension.Length];
        if (extension is not (".msgpack" or ".json") || s_calls.Find(path) is not { } call)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        var body = new MemoryStream();
        await request.Body.CopyToAsync(body, context.RequestAborted);
        var headers = request.Headers;
        var caller = new Caller(headers["X-Uuid"].ToString(), headers["x-request-id"].ToString(),
            headers["X-Revision-Low"].ToString(), headers["X-Revision-Event"].ToString());
        // The listener gets a copy, so it can't change the bytes that are answered.
        server.OnCallReceived?.Invoke(path, body.ToArray());
        string? token = null;
        // Clients that haven't signed in share their account name, so the rule of one place at a
        // time can't apply to them. They get no token.
        bool isAdmitted = IsNobody(caller.Account)
            || m_signIns.Admit(caller.Account, headers[SignIns.Header].ToString(), out token);
        // Concerns the request alone: a ".json" address with MessagePack content is read as
        // MessagePack, yet still answered in JSON.
        bool isJson = extension == ".json" && request.ContentType != MessagePack;
        var answer = isAdmitted
            ? Answer(path, call, caller, body.ToArray(), isJson)
            : CreateRefusal(enStatusCode.InvalidSignature, "This account plays elsewhere now");
        if (token != null) response.Headers[SignIns.Header] = token;
        // The listener sees the packed form, before it is turned into JSON or compressed.
        server.OnCallAnswered?.Invoke(path, answer);
        // The transaction is over by now, so a change has been kept although the client hears
        // nothing. Its repeat should then get the kept answer. The flag is cleared first, so one
        // answer is lost and not the next.
        if (server.LosesNextAnswer)
        {
            server.LosesNextAnswer = false;
            context.Abort();
            return;
        }

        response.ContentType = MessagePack;
        if (extension == ".json") (answer, response.ContentType) = (Wire.ToJson(answer), Json);
        if (answer.Length >= MinCompressedBytes && request.Headers.AcceptEncoding.ToString().Contains("gzip"))
        {
            var compressed = new MemoryStream();
            // The zip stream must be closed before the bytes are taken, because it writes the end
            // of its data on closing.
            using (var zip = new GZipStream(compressed, CompressionLevel.Fastest)) zip.Write(answer);
            answer = compressed.ToArray();
            response.Headers.ContentEncoding = "gzip";
        }
        // Set last, as both JSON and compression change the length.
        response.ContentLength = answer.Length;
        await response.Body.WriteAsync(answer, context.RequestAborted);
    }

    /// <summary>
    /// Serves the stand-in for the payment service: GET tells what an order costs and brings, POST pays it. The player
    /// has the pearls from then on, whether or not the game still asks for them.
    /// </summary>
    public async Task Pay(HttpContext context, string orderNumber)
    {
        bool isPayment = HttpMethods.IsPost(context.Request.Method);
        // Closed turns away both methods, while Refuses turns away POST alone, so that the price
        // can still be looked up.
        if (server.PaymentMode == PaymentMode.Closed || isPayment && server.PaymentMode == PaymentMode.Refuses)
        {
            context.Response.StatusCode = server.PaymentMode == PaymentMode.Closed
                ? StatusCodes.Status503ServiceUnavailable
                : StatusCodes.Status402PaymentRequired;
            return;
        }
        var (product, gift, canBePaid) = store.RunTransaction(() =>
        {
            // The order number begins with the player's id: "12-3" is looked for among the orders
            // of player 12, and must match there in full. If anything fails, the default leaves
            // product null, which becomes 404 below.
            if (!uint.TryParse(orderNumber.Split('-')[0], out uint id) || store.FindById(id) is not { } player
                || player.Notes.orders?.FirstOrDefault(order => order.number == orderNumber) is not { } order)
                return default;
            var visit = new Visit(server, store, player, new(""));
            // GET just asks whether the order could be paid. POST pays it, and the player is saved
            // within the same transaction.
            bool canBePaid = isPayment ? ShopCalls.PayOrder(visit, order) : ShopCalls.CanPay(visit, order);
            if (isPayment) store.Save(player);
            return (Product: server.World.Master.m_product!.First(row => row.product_id == order.product),
                Gift: server.World.Reward(Occasion.Product, (int)order.product)?.item_event_info?.FirstOrDefault(),
                canBePaid);
        });
        // Silent comes after the payment has gone through: the order is paid, but the connection
        // breaks. This differs from Refuses, which stops before the order is touched.
        if (product is null) context.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (!canBePaid) context.Response.StatusCode = StatusCodes.Status409Conflict;
        else if (isPayment && server.PaymentMode == PaymentMode.Silent) context.Abort();
        else if (isPayment) context.Response.StatusCode = StatusCodes.Status204NoContent;
        else
            await context.Response.WriteAsJsonAsync(new
            {
                subject = $"{product.num} pearls", product.price, product.num,
                gift = gift == null ? null : new { gift.type, gift.num, gift.option_id },
            });
    }

    byte[] Answer(string path, CallTable.Entry call, Caller caller, byte[] request, bool isJson)
    {
        try
        {
            // From here on the request is MessagePack in either case, so the request key and the
            // handler see the same form. An empty body is left empty.
            if (isJson && request.Length > 0) request = Wire.FromJson(request);
            // Finding the player, running the handler, saving and keeping the answer belong to one
            // transaction. If KeepsChanges is false, nothing of it is committed.
            return store.RunTransaction<(byte[] Packed, bool KeepsChanges)>(() =>
            {
                var visit = new Visit(server, store, store.FindOrTakeNobodysPlayer(caller.Account), caller);
                // Has to run before the check below, since the profile can give the visit its
                // player.
                if (visit.Player is null && GetsPlayerOfProfile(caller.Account)
                    && Profiles.SetUpsByName.TryGetValue(server.Options.Profile, out var startProfile))
                    startProfile(visit);
                if (visit.Player is null && !call.NeedsNoPlayer)
                    return (CreateRefusal(enStatusCode.RequiredPlayerInfo, "Nobody is registered under this account"),
                        KeepsChanges: false);

                // A client that got no answer asks again with the same id. The first call of a run always has the id 0.
                string? requestKey = null;
                // Calls without an id of their own get no key, so they are carried out each time
                // and their answers aren't kept.
                bool hasOwnId = caller.RequestId is not ("" or "0");
                if (hasOwnId)
                    requestKey = $"{caller.RequestId} {path} {Convert.ToHexString(MD5.HashData(request))}";
                // If requests 5 and 6 are done, a repeat of 6 gets the same bytes again, and a
                // repeat of 5 gets Conflict instead of being done twice. Path and content are part
                // of the key, so a reused id with other content is a new request. This stands
                // before the check of the day, so a repeat after midnight still gets its answer.
                if (visit.Player is { } knownPlayer && requestKey is not null)
                {
                    if (store.FindLastAnswer(knownPlayer, requestKey) is { } lastAnswer)
                        return (lastAnswer, KeepsChanges: false);
                    if (store.HasServed(knownPlayer, requestKey))
                        return (CreateRefusal(enStatusCode.Conflict, "This was done, and other things since"),
                            KeepsChanges: false);
                }

                if (visit.Player is not null)
                {
                    if (!call.NeedsNoPlayer && !call.WorksAfterDayChange && !visit.IsSameDay
                        && path != Calls.InfoBasic.Path)
                        return (CreateRefusal(enStatusCode.DateChanged, "A new day has begun: come in again"),
                            KeepsChanges: false);
                    // Comes before the handler, so that the handler finds the recovered stamina.
                    // If the call is refused, the recovery isn't kept either.
                    visit.RecoverStamina();
                }
                var root = call.Answer(visit, request);
                root.reason_phrase = ((enStatusCode)root.status_code).ToString();
                root.execute_date = ServerDate.Text(visit.Now);
                // Packed once, and the same bytes are sent and kept. A repeat therefore shows the
                // time of the first answer.
                var answer = Wire.Pack(root);
                bool isDone = root.status_code == (int)enStatusCode.OK;
                // Looks at the visit again, because the handler may have set the player. After a
                // take-over by an account without one, the answer is kept under the player that
                // was moved, where a repeat finds it.
                if (isDone && visit.Player is { } player)
                {
                    store.Save(player);
                    if (requestKey is not null) store.KeepAnswer(player, requestKey, answer);
                }
                return (answer, isDone);
            }, shouldCommit: static answer => answer.KeepsChanges).Packed;
        }
        catch (WireException e)
        {
            return CreateRefusal(enStatusCode.BadRequest, e.Message);
        }
        catch (FullException e)
        {
            // The explanation goes to the log and to error_message, while the player is shown the
            // text from the server's data.
            Console.Error.WriteLine($"{path}: {e.Message}");
            string? textForPlayer =
                server.World.Data.TextsForPlayers.First(static row => row.Source == "disk_full").text;
            return CreateRefusal(enStatusCode.ServiceUnavailable, e.Message, message: textForPlayer);
        }
        catch (Exception e)
        {
            var frame = new StackTrace(e, fNeedFileInfo: true).GetFrame(0);
            Console.Error.WriteLine($"{path}: {e}");
            return CreateRefusal(enStatusCode.InternalServerError, e.Message,
                frame?.GetFileName(), frame?.GetFileLineNumber() ?? 0);
        }
    }

    /// <summary>
    /// Whether an unknown account begins with a player. Before the player has signed in, that is so only in plays and
    /// tests, where players aren't saved.
    /// </summary>
    bool GetsPlayerOfProfile(string account)
    {
        // With a data folder, the account used before sign-in gets no player, while other names
        // that aren't empty do. Without one, that account gets a player as well.
        bool arePlayersSaved = server.Options.DataFolder is not null;
        return account != "" && (!arePlayersSaved || !IsNobody(account));
    }

    /// <summary>Whether this is the account that a client names before the player has signed in.</summary>
    static bool IsNobody(string account) => account == "" || account == PlayerStore.AccountBeforeSignIn;

    /// <summary>
    /// Takes the time from the server's clock and not from a visit, as there is none when a client
    /// isn't admitted or an exception has ended the call.
    /// </summary>
    byte[] CreateRefusal(enStatusCode status, string explanation,
        string? file = null, int line = 0, string? message = null) =>
        Wire.Pack(new Root
        {
            status_code = (int)status, reason_phrase = status.ToString(),
            execute_date = ServerDate.Text(server.Clock.Now),
            error_message = explanation, dialog_message = message, exception_file = file, exception_line = line,
        });
}
