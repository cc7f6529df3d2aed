/*
 * Compiles a shader program, sets its uniforms and binds its textures for drawing. The constructor
 * ties each sampler to the texture slot of its own index, and Use later fills those slots from
 * Textures in the same order. Uniforms go to the program in use, so each setter enables this one
 * first and leaves it enabled.
 */
using System.Text;
using Raylib_cs;

namespace Tarnel.Engine.Raylib;

internal sealed unsafe class RaylibShader : Graphics.Shader
{
    private const int FloatValue = 0, Vector4Value = 3, IntValue = 4;

    private readonly uint _id;

    public RaylibShader(string vertex, string fragment, string[] samplers) : base(samplers.Length)
    {
        fixed (byte* v = Text(vertex), f = Text(fragment)) _id = Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
        // What can't be compiled is replaced by Raylib's own program, which would draw nonsense.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
        {
            throw new ArgumentException("The shader has errors; see the log");
        }
        Rlgl.EnableShader(_id);
        for (var i = 0; i < samplers.Length; i++)
        {
            Rlgl.SetUniform(Find(samplers[i]), &i, IntValue, 1);
        }
    }

    /// <summary>
    /// Gives -1 for a name that the compiled program doesn't use; OpenGL ignores values set at that
    /// place.
    /// </summary>
    public override int Find(string name)
    {
        fixed (byte* n = Text(name)) return Rlgl.GetLocationUniform(_id, (sbyte*)n);
    }

    public override void Set(int place, float value)
    {
        Rlgl.EnableShader(_id);
        Rlgl.SetUniform(place, &value, FloatValue, 1);
    }

    public override void Set(int place, in Vector4 value) => Set(place, new ReadOnlySpan<Vector4>(in value));

    /// <summary>
    /// The length of the span is the number of array elements written, beginning at the place.
    /// </summary>
    public override void Set(int place, ReadOnlySpan<Vector4> values)
    {
        Rlgl.EnableShader(_id);
        fixed (Vector4* data = values) Rlgl.SetUniform(place, data, Vector4Value, values.Length);
    }

    public override void Set(int place, in Matrix4x4 value)
    {
        Rlgl.EnableShader(_id);
        // The card multiplies with the vector on the right.
        Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value));
    }

    public void Use(HeldOrders? orders)
    {
        Rlgl.EnableShader(_id);
        for (var i = 0; i < Textures.Length; i++)
        {
            // A slot without such a texture is passed over and keeps what was bound to it.
            if (Textures[i] is not RaylibTexture texture) continue;
            // First, for whatever touches a texture binds it to the slot that is active.
            Rlgl.ActiveTextureSlot(i);
            // Making mipmaps and setting filters bind the texture and let go of it again, so it is
            // enabled only afterwards.
            texture.Prepare(orders);
            Rlgl.EnableTexture(texture.Id);
        }
        Rlgl.ActiveTextureSlot(0);
    }

    public override void Dispose() => Rlgl.UnloadShaderProgram(_id);

    /// <summary>
    /// The driver reads up to a zero byte, which GetBytes doesn't add by itself.
    /// </summary>
    private static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');
}
