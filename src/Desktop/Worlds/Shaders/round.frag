in vec2 at;
flat in vec4 paint;

// The shape has three rings between four circles. For each ring: where it begins, one over its width, and by how much the opacity changes in it.
uniform vec3 start;
uniform vec3 steepness;
uniform vec3 change;
// Opacity in the middle.
uniform float middle;

out vec4 colour;

void main()
{
    vec3 share = clamp((length(at) - start) * steepness, 0.0, 1.0);
    colour = vec4(paint.rgb, paint.a * (middle + dot(share, change)));
}
