namespace Tarnel;

public static class LotteryParameterUtility
{
    /// <summary>Draws one candidate, each as likely as its weight says; the default value where none has any.</summary>
    public static T? LotteryParameter<T>(
        IEnumerable<T> parameterList, Func<T, int> getWeightFunc, Random? random = null)
    {
        var left = (random ?? Random.Shared).Next(parameterList.Sum(getWeightFunc));
        foreach (var candidate in parameterList)
        {
            left -= getWeightFunc(candidate);
            if (left < 0) return candidate;
        }
        return default;
    }
}
