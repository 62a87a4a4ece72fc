namespace Dova.Engine.Modelling;

/// <summary>Sum of squared distances to a set of planes, as a function of the point.</summary>
struct Quadric
{
    double xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;

    public static Quadric Plane(Vector3 normal, Vector3 through, double weight)
    {
        double a = normal.X, b = normal.Y, c = normal.Z;
        var d = -(a * through.X + b * through.Y + c * through.Z);
        return new Quadric
        {
            xx = a * a * weight, xy = a * b * weight, xz = a * c * weight, xw = a * d * weight,
            yy = b * b * weight, yz = b * c * weight, yw = b * d * weight,
            zz = c * c * weight, zw = c * d * weight, ww = d * d * weight
        };
    }

    public static Quadric operator +(in Quadric a, in Quadric b) => new()
    {
        xx = a.xx + b.xx, xy = a.xy + b.xy, xz = a.xz + b.xz, xw = a.xw + b.xw,
        yy = a.yy + b.yy, yz = a.yz + b.yz, yw = a.yw + b.yw,
        zz = a.zz + b.zz, zw = a.zw + b.zw, ww = a.ww + b.ww
    };

    public readonly double Error(Vector3 p)
    {
        double x = p.X, y = p.Y, z = p.Z;
        return x * x * xx + 2 * x * y * xy + 2 * x * z * xz + 2 * x * xw
            + y * y * yy + 2 * y * z * yz + 2 * y * yw + z * z * zz + 2 * z * zw + ww;
    }

    /// <summary>The point with the least error, unless the planes leave it open.</summary>
    public readonly bool TryBestPoint(out Vector3 point)
    {
        var scale = xx + yy + zz;
        var minorX = yy * zz - yz * yz;
        var minorY = xz * yz - xy * zz;
        var minorZ = xy * yz - xz * yy;
        var determinant = xx * minorX + xy * minorY + xz * minorZ;
        point = default;
        if (Math.Abs(determinant) < scale * scale * scale * 1e-3)
            return false;
        var x = -(xw * minorX + yw * minorY + zw * minorZ) / determinant;
        var y = -(xw * minorY + yw * (xx * zz - xz * xz) + zw * (xy * xz - xx * yz)) / determinant;
        var z = -(xw * minorZ + yw * (xy * xz - xx * yz) + zw * (xx * yy - xy * xy)) / determinant;
        point = new Vector3((float)x, (float)y, (float)z);
        return true;
    }
}
