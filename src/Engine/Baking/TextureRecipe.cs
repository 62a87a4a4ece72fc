using Dova.Engine.Rendering;

namespace Dova.Engine.Baking;

/// <summary>A square texture.</summary>
/// <param name="Size">In pixels.</param>
public abstract record TextureRecipe(string Name, int Size) : BakeRecipe<PixelTexture>(Name)
{
    /// <summary>A texture that takes no main memory but while it is on its way to the graphics card.</summary>
    public PixelTexture LoadLater() => new(Size, Size, () => BakedArt.Load(this));

    protected sealed override void Write(PixelTexture art, BinaryWriter writer) => writer.Write(art.Pixels);

    protected internal sealed override PixelTexture Read(BinaryReader reader)
    {
        var texture = new PixelTexture(Size, Size);
        reader.BaseStream.ReadExactly(texture.Pixels);
        texture.Changed();
        return texture;
    }
}
