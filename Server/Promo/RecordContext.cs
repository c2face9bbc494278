namespace Server;

/// <summary>Answers those names of a condition that the server can read in a player's committed record.</summary>
public sealed class RecordContext(int clientId, PlayerSummary player, int now) : IContext
{
    /// <exception cref="ArgumentException">Only the game could answer this.</exception>
    public RpnOperand GetVar(string id) => new(id switch
    {
        "uid" => clientId,
        "level" => player.Level,
        "vipLevel" => player.VIPLevel,
        "usdSum" => player.TotalPayment,
        "purchases" => player.PurchaseCount,
        "dayOfGame" => player.DayOfGame,
        "time" => now,
        _ => throw new ArgumentException($"The server can't answer '{id}'"),
    });

    public RpnOperand CallFunc(string id, RpnOperand[] args) => throw new ArgumentException($"The server can't answer '{id}()'");
}
