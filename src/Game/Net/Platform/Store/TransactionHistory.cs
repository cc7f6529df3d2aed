using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>One page of the changes of the player's gems.</summary>
public sealed class TransactionHistory(JsonObject data) : PluginObjectBase(data)
{
    public string? mOffset => TextOrNone("offset");
    public string? mLimit => TextOrNone("limit");
    public bool mHasNext { get; } = RequiredBool(data, "has_next");
    public Transaction[]? mTransactions { get; } = ArrayOrNone(data, "transactions", entry => new Transaction(entry));
}

public sealed class Transaction(JsonObject data) : PluginObjectBase(data)
{
    public string? mType => TextOrNone("transaction_type");
    public string? mDate => TextOrNone("date");
    public string? mReason => TextOrNone("reason");
    public string? mChargeExpirationDate => TextOrNone("expire_charge");
    public string? mFreeExpirationDate => TextOrNone("expire_free");
    public double mPrice => readAsDouble("price");
    public string? mFormattedPrice => TextOrNone("formatted_price");

    public int getCharge() => convertToInt(TextOrNone("balance_change_charge"));
    public int getFree() => convertToInt(TextOrNone("balance_change_free"));
}
