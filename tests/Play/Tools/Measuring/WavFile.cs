using Dova.Engine.Audio.Synthesis;

namespace Dova.Play;

static class WavFile
{
    public static void Save(Wave wave, string path)
    {
        using var file = new BinaryWriter(File.Create(path));
        var bytes = wave.Length * 4;
        file.Write("RIFF"u8);
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(Units.Rate);
        file.Write(Units.Rate * 4);
        file.Write((short)4);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
        for (var i = 0; i < wave.Length; i++)
        {
            file.Write(Pack(wave.Left[i]));
            file.Write(Pack(wave.Right[i]));
        }
    }

    static short Pack(float value) => (short)Math.Clamp(value * 32767, -32767, 32767);
}
