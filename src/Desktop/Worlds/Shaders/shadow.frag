in float height;

out vec4 reach;

void main()
{
    reach = vec4(exp2(-clamp(height, 0.0, 120.0)), 0.0, 0.0, 1.0);
}
