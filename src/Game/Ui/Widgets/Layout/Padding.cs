namespace VkoUI;

public sealed class Padding
{
    [Field] public float top { get; set; }
    [Field] public float bottom { get; set; }
    [Field] public float left { get; set; }
    [Field] public float right { get; set; }
}
