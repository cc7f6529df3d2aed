namespace Tarnel.Tests.Assets;

public sealed class VoiceTests : SoundTest
{
    [Fact]
    public void Everybody_can_say_all_that_screens_and_battles_let_him_say()
    {
        var shortcuts = typeof(SoundManager).GetMethods()
            .Where(method => method.Name is ['P', 'l', 'a', 'y', _, .., 'V', 'o', 'i', 'c', 'e']).ToArray();
        Assert.Equal(28, shortcuts.Length);
        long[] people = [1, 2, .. Enumerable.Range(11, 10)];
        foreach (var person in people)
        {
            foreach (var method in shortcuts)
            {
                foreach (var level in new[] { 9, 12, 13 })
                {
                    method.Invoke(Sound, [.. method.GetParameters().Select(parameter => parameter.ParameterType switch
                    {
                        var type when type == typeof(long) => person,
                        var type when type == typeof(int) => level,
                        var type when type == typeof(bool) => level > 9,
                        _ => (object)1f,
                    })]);
                }
            }
            // The button on a character's card picks one of these.
            for (var phrase = 1; phrase <= 66; phrase++) Sound.Play($"VC_ADV_{person}_{phrase:D3}");
        }
        Assert.Empty(Sound.Module.Missing);
    }

    [Fact]
    public void Nobody_says_two_things_at_once_or_the_same_twice_in_a_breath()
    {
        var first = Sound.Play("VC_ADV_11_001");
        Step(3);
        Assert.Same(first, Sound.Play("VC_ADV_11_001"));
        Sound.Play("VC_ADV_11_023");
        Sound.Play("VC_ADV_12_023");
        Step(6);
        Assert.Equal(2, Voices.Count);
        Assert.False(first.isPlaying);

        Step(6 * 60);
        Assert.NotSame(first, Sound.Play("VC_ADV_11_001"));
    }

    [Fact]
    public void A_sound_that_is_missing_is_told_of_once()
    {
        for (var i = 0; i < 3; i++) Assert.IsType<FenwaEmptySoundHandler>(Sound.Play("BTL_NOTHING"));
        Assert.Equal(["BTL_NOTHING"], Sound.Module.Missing);
    }
}
