/*
 * Trades what an offer asks for against what it gives, as often as the request says, and keeps
 * count of past trades for offers with a limit. The limit is checked before the price is paid, and
 * the count and the goods follow only after payment.
 */
namespace Quorel.Server.Answers;

static class ExchangeCalls
{
    public static void AddTo(CallTable calls) => calls.Handle(Calls.ExchangeChange, Exchange);

    static Answer<Api.Exchange.Change.Response.Main> Exchange(Visit visit, Api.Exchange.Change.Request.Main request)
    {
        if (visit.World.Master.m_exchange!
            .FirstOrDefault(row => row.exchange_id == request.exchange_id) is not { } offer || request.count < 1)
            return enStatusCode.BadRequest;
        if (!visit.World.IsAvailable("m_exchange", offer.exchange_id, visit.Now) || visit.IsPast(offer.ed_date))
            return enStatusCode.Closed;
        var pastExchange = Rows.GetOrAdd(ref visit.User.u_exchange, row => row.exchange_id == offer.exchange_id,
            () => new() { exchange_id = offer.exchange_id });
        // A max_count of 0 means no limit. With a limit of 5 and 3 trades done, 2 more pass, but 3
        // more make 6 and are refused.
        if (offer.max_count > 0 && pastExchange.get_count + request.count > offer.max_count)
            return enStatusCode.UpperLimit;
        if (!visit.TryPayPrice(offer.from, request.count, (int)offer.exchange_explanation_id))
            return enStatusCode.NotEnoughItem;
        pastExchange.get_count += request.count;
        return new Api.Exchange.Change.Response.Main
        {
            exchange_reward = visit.Give(offer.to, visit.PresentText("exchange"), times: request.count)
        };
    }
}
