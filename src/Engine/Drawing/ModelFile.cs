// Reads the models that studio/models makes: a .glb file with one mesh of one part. Its z runs towards the viewer, the game's away.
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace Engine;

internal static class ModelFile
{
    private const int k_head = 12, k_chunkHead = 8;

    public static Mesh Read(string path)
    {
        var mesh = Read(path, null);
        // Whenever the mesh needs its arrays again, the file is read anew from this path. Only the
        // arrays are refilled then; shapes, counts and bounds stay from the first read.
        mesh.Maker = again => ReadAgain(path, again);
        return mesh;
    }

    private static void ReadAgain(string path, Mesh mesh)
    {
        // A file of another size ends up here too, as Fill throws InvalidDataException for it.
        try { Read(path, mesh); }
        catch (Exception error) when (error is IOException or InvalidDataException or JsonException)
        {
            mesh.Positions.Clear();     // the game is being replaced while it runs, and nothing is seen of this model
            // With all indices 0, each triangle shrinks to a single point and covers nothing.
            mesh.Indices.Clear();
        }
    }

    private static Mesh Read(string path, Mesh? mesh)
    {
        byte[] file = File.ReadAllBytes(path);
        // The length is checked first, so that the reads of the two heads stay within the file.
        if (file.Length < k_head + k_chunkHead || BitConverter.ToUInt32(file) != 0x46546c67) throw new InvalidDataException("This is no .glb model.");
        int textLength = BitConverter.ToInt32(file, k_head);
        using var text = JsonDocument.Parse(file.AsMemory(k_head + k_chunkHead, textLength));
        // Two chunk heads are skipped, that of the text and that of the data: with 1000 bytes of
        // text, it runs from 20 to 1020 and the data begins at 1028.
        var content = new Content(text.RootElement, file.AsMemory(k_head + 2 * k_chunkHead + textLength));
        if (mesh == null) return content.ToMesh();
        content.Fill(mesh);
        return mesh;
    }

    private sealed class Content(JsonElement root, ReadOnlyMemory<byte> data)
    {
        private readonly JsonElement m_part = root.GetProperty("meshes")[0].GetProperty("primitives")[0];

        public Mesh ToMesh()
        {
            var mesh = new Mesh(Corners<Vector3>("POSITION").Length, Indices.Length);
            Fill(mesh);
            // Shapes are ways from each vertex, not places, but they need the same turn of z as
            // the positions.
            if (m_part.TryGetProperty("targets", out var shapes))
                foreach (var shape in shapes.EnumerateArray()) mesh.Shapes.Add(Turned(Values<Vector3>(shape.GetProperty("POSITION"))));
            mesh.SortedCount = CountOf("sorted");
            mesh.UnseenCount = CountOf("unseen");
            // Comes after Fill, because the bounds are worked out from the positions.
            mesh.Changed();
            return mesh;
        }

        public void Fill(Mesh mesh)
        {
            // Checked before anything is written, since a refill must match the counts the mesh
            // got at its first read.
            if ((Corners<Vector3>("POSITION").Length, Indices.Length) != (mesh.VertexCount, mesh.IndexCount))
                throw new InvalidDataException("This is another model.");
            Turn(Corners<Vector3>("POSITION"), mesh.Positions);
            Turn(Corners<Vector3>("NORMAL"), mesh.Normals);
            FillHoles(mesh.Normals);
            Corners<Vector2>("TEXCOORD_0").CopyTo(mesh.Uv);
            Corners<Vector2>("TEXCOORD_1").CopyTo(mesh.SecondUv);
            ToBytes(Corners<Vector4>("COLOR_0"), mesh.Colors);
            Indices.CopyTo(mesh.Indices);
        }

        /// <summary>What the model says about some of its indices.</summary>
        private int CountOf(string kind) =>
            m_part.TryGetProperty("extras", out var extras) && extras.TryGetProperty(kind, out var count) ? count.GetInt32() : 0;

        private ReadOnlySpan<ushort> Indices => Values<ushort>(m_part.GetProperty("indices"));

        private ReadOnlySpan<T> Corners<T>(string attribute) where T : unmanaged => Values<T>(m_part.GetProperty("attributes").GetProperty(attribute));

        /// <summary>
        /// Gives a view into the file's bytes without a copy. Each accessor needs a buffer view of
        /// its own, tightly packed.
        /// </summary>
        private ReadOnlySpan<T> Values<T>(JsonElement accessorNumber) where T : unmanaged
        {
            var accessor = root.GetProperty("accessors")[accessorNumber.GetInt32()];
            var view = root.GetProperty("bufferViews")[accessor.GetProperty("bufferView").GetInt32()];
            int start = view.TryGetProperty("byteOffset", out var offset) ? offset.GetInt32() : 0;
            var values = MemoryMarshal.Cast<byte, T>(data.Span.Slice(start, view.GetProperty("byteLength").GetInt32()));
            int count = accessor.GetProperty("count").GetInt32();
            // The count also reveals a wrong element type: 100 Vector3 take 1200 bytes, which read
            // as Vector2 would be 150 values.
            return values.Length == count ? values : throw new InvalidDataException("The model has parts of an unexpected kind.");
        }

        private static void Turn(ReadOnlySpan<Vector3> from, Span<Vector3> to)
        {
            // The axis itself points the other way in the game, so the model looks the same and
            // its indices keep their order.
            for (int i = 0; i < from.Length; i++) to[i] = from[i] with { Z = -from[i].Z };
        }

        private static Vector3[] Turned(ReadOnlySpan<Vector3> from)
        {
            var turned = new Vector3[from.Length];
            Turn(from, turned);
            return turned;
        }

        // Where faces meet in a needle's point the modelling program finds no normal. Light would turn it black.
        private static void FillHoles(Span<Vector3> normals)
        {
            foreach (ref var normal in normals)
                if (normal.LengthSquared() < 0.5f) normal = Vector3.UnitY;
        }

        private static void ToBytes(ReadOnlySpan<Vector4> from, Span<Rgba> to)
        {
            for (int i = 0; i < from.Length; i++)
            {
                // The cast cuts off fractions, so the added half rounds to the nearest: 0.999
                // becomes 255.2 and then 255, not 254. Parts are expected from 0 to 1.
                var color = from[i] * 255 + new Vector4(0.5f);
                to[i] = new Rgba((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)color.W);
            }
        }
    }
}
