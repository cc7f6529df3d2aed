using Tarnel.Server.Routes;

namespace Tarnel.Server.Rules;

/// <summary>Some of an item that a growth uses up.</summary>
readonly record struct ItemStack(IMasterItem Row, int Quantity)
{
    public Cost Cost => Cost.Item(Row.Id, Quantity);
    public long Value => (long)Row.Value * Quantity;
}

/// <summary>What every route of growth asks of a request. Each refuses with a code of its own.</summary>
class GrowthRules(Call call, ErrorCode refusal)
{
    protected Call Call => call;

    public Refused Refusal(string why) => new(refusal, why);

    public void Require(bool holds, string otherwise)
    {
        if (!holds) throw Refusal(otherwise);
    }

    /// <summary>At least one, and none twice.</summary>
    public T[] Distinct<T>(IEnumerable<T>? ids)
    {
        T[] all = [.. ids ?? []];
        Require(all.Length > 0 && all.Distinct().Count() == all.Length, "Nothing is named, or something twice");
        return all;
    }

    /// <summary>Stacks of one category, each named once and with something in it.</summary>
    public ItemStack[] Stacks(IEnumerable<(long Id, int Quantity)>? chosen, ItemCategory category)
    {
        (long Id, int Quantity)[] stacks = [.. chosen ?? []];
        Distinct(stacks.Select(stack => stack.Id));
        return Array.ConvertAll(stacks, stack =>
            call.Master.FindItem(stack.Id) is { } row && row.ItemCategory == category && stack.Quantity > 0
                ? new ItemStack(row, stack.Quantity)
                : throw Refusal($"{stack.Quantity} of {stack.Id} are no {category} items"));
    }

    public ItemStack[] Stacks(Item?[]? items, ItemCategory category) =>
        Stacks(items?.Select(item => (item?.masterItemId ?? 0, item?.quantity ?? 0)), category);

    /// <summary>Pays gold, and gives the wallet as it is then.</summary>
    public Point? PayGold(int amount) => call.Pay(Cost.Gold(amount)).Points.FirstOrDefault();

    /// <summary>What follows every growth: parties are weighed anew, and the missions are told.</summary>
    public Mission[] Conclude()
    {
        call.Strength.WriteToParties();
        return call.Missions.All;
    }
}
