/*
 * Turns the number of a buff level into its value and its price, each through its own table;
 * neither method checks the number against Limit.
 */
namespace Game.Data;

/// <summary>A buff that is bought level by level, at a rising price.</summary>
public sealed class ParamBuffConfig
{
    [Member(2), Key("mim")] public int Limit { get; set; } = 10;
    [Member(3), Key("pr")] public ResourcePrice Price { get; set; } = new(CurrencyType.Gold, 1000);
    [Member(5), Key("ltf_val")] public LinearTableFunction LtfValue { get; set; } = new("Buff Number", "Value") { list = [new(1, 10)] };
    [Member(6), Key("ltf_pr_mul")] public LinearTableFunction LtfPriceMult { get; set; } = new("Buff Number", "PriceMult")
        { list = [new(1, 2)] };

    /// <summary>
    /// Below level 1 the table isn't read and the value is 1.
    /// </summary>
    public float GetValue(int buffNum) => buffNum < 1 ? 1 : LtfValue.Evaluate(buffNum);

    /// <summary>
    /// Numbers below 1 are priced as 1. With the defaults, level 1 costs 1000 * 2 = 2000; the cast
    /// drops any fraction.
    /// </summary>
    public ResourcePrice GetPrice(int buffNum) => new(Price.Resource, (int)(Price.Count * LtfPriceMult.Evaluate(Math.Max(buffNum, 1))));
}
